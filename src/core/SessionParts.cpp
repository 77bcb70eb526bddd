/*
 * Collects what the features bring to the session in four ordered tables and hands it out on
 * request. The tables are filled while the features' static objects are constructed, so each one
 * lives inside a function and exists by the first call, whichever source file is initialised
 * first. The sorted keys make the enum order decide who comes first.
 */
#include "core/SessionParts.h"

#include <map>

#include "core/BaseCSEventHandler.h"
#include "core/Proxy.h"

namespace {

auto& HolderList()
{
  static std::map<HolderPlace, std::function<IProxy*()>> list;
  return list;
}

auto& HandlerList()
{
  static std::map<HandlerPlace, std::function<std::unique_ptr<BaseCSEventHandler>()>> list;
  return list;
}

auto& StepList()
{
  // Several features may share a step. Those of equal key run in the order of their joining, which
  // isn't fixed between source files.
  static std::multimap<SessionStep, std::function<void(const GameInitAck*)>> list;
  return list;
}

auto& Keepers()
{
  static std::map<int, ForeignCurrencies::Keeper> keepers;
  return keepers;
}

}  // namespace

SessionParts::Holder::Holder(HolderPlace place, std::function<IProxy*()> holder)
{
  HolderList()[place] = std::move(holder);
}

SessionParts::Handler::Handler(HandlerPlace place, std::function<std::unique_ptr<BaseCSEventHandler>()> make)
{
  HandlerList()[place] = std::move(make);
}

SessionParts::Step::Step(SessionStep step, std::function<void(const GameInitAck*)> run)
{
  StepList().emplace(step, std::move(run));
}

std::vector<IProxy*> SessionParts::Holders()
{
  std::vector<IProxy*> holders;
  // Asked anew each time, since a holder function may answer differently once another town is
  // shown.
  for (const auto& [place, holder] : HolderList()) holders.push_back(holder());
  return holders;
}

std::vector<std::unique_ptr<BaseCSEventHandler>> SessionParts::MakeHandlers()
{
  std::vector<std::unique_ptr<BaseCSEventHandler>> handlers;
  for (const auto& [place, make] : HandlerList()) handlers.push_back(make());
  return handlers;
}

void SessionParts::Run(SessionStep step, const GameInitAck* ack)
{
  const auto [begin, end] = StepList().equal_range(step);
  for (auto at = begin; at != end; ++at) at->second(ack);
}

ForeignCurrencies::Join::Join(int type, Keeper keeper)
{
  // A second keeper of the same type replaces the first.
  Keepers()[type] = std::move(keeper);
}

bool ForeignCurrencies::Has(int type)
{
  const auto keeper = Keepers().find(type);
  return keeper != Keepers().end() && keeper->second.has();
}

int ForeignCurrencies::Count(int type, GameMode mode)
{
  // Throws std::out_of_range for a type that nobody keeps, so Has comes first.
  return Keepers().at(type).count(mode);
}

void ForeignCurrencies::Add(int type, GameMode mode, int by)
{
  Keepers().at(type).add(mode, by);
}
