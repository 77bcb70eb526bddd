/*
 * Collects the parts that features register through static objects and hands them to the session
 * in a fixed order. The constructors store each part under its place in a multimap, which sorts by
 * the order of the enum. `Holders`, `MakeHandlers` and `Run` walk these maps later. Foreign
 * currencies are joined in a similar way, by their type number.
 */
#include "core/news/SessionParts.h"

#include <filesystem>
#include <map>

#include "core/news/BaseCSEventHandler.h"
#include "core/news/Proxy.h"
#include "platform/base/Guard.h"

namespace {

// A registered function and the feature name that goes to `Guard` when it runs.
template <class F>
struct Part {
  std::function<F> run;
  std::string feature;
};

std::string FeatureOf(const char* file)
{
  // Cuts folder and extension: `news/OrderHandler.cpp` gives `OrderHandler`.
  return std::filesystem::path(file).stem();
}

auto& HolderList()
{
  // Made on first use, so it exists even when a static object of another source file registers
  // before this file's statics are set up.
  static std::multimap<HolderPlace, std::function<IProxy*()>> list;
  return list;
}

auto& HandlerList()
{
  static std::multimap<HandlerPlace, Part<std::unique_ptr<BaseCSEventHandler>()>> list;
  return list;
}

auto& StepList()
{
  static std::multimap<SessionStep, Part<void(const GameInitAck*)>> list;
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
  HolderList().emplace(place, std::move(holder));
}

SessionParts::Handler::Handler(HandlerPlace place, std::function<std::unique_ptr<BaseCSEventHandler>()> make,
                               const char* file)
{
  HandlerList().emplace(place, Part<std::unique_ptr<BaseCSEventHandler>()>{std::move(make), FeatureOf(file)});
}

SessionParts::Step::Step(SessionStep step, std::function<void(const GameInitAck*)> run, const char* file)
{
  StepList().emplace(step, Part<void(const GameInitAck*)>{std::move(run), FeatureOf(file)});
}

std::vector<IProxy*> SessionParts::Holders()
{
  std::vector<IProxy*> holders;
  for (const auto& [place, holder] : HolderList()) holders.push_back(holder());
  return holders;
}

std::vector<std::unique_ptr<BaseCSEventHandler>> SessionParts::MakeHandlers()
{
  std::vector<std::unique_ptr<BaseCSEventHandler>> handlers;
  for (const auto& entry : HandlerList()) {
    const auto& part = entry.second;
    // A factory that throws adds nothing, so the result holds no gap for it.
    Guard(part.feature, [&] { handlers.push_back(part.run()); });
  }
  return handlers;
}

void SessionParts::Run(SessionStep step, const GameInitAck* ack)
{
  const auto [begin, end] = StepList().equal_range(step);
  for (auto at = begin; at != end; ++at) Guard(at->second.feature, [&] { at->second.run(ack); });
}

ForeignCurrencies::Join::Join(int type, Keeper keeper)
{
  // A later join for the same type replaces the earlier keeper.
  Keepers()[type] = std::move(keeper);
}

bool ForeignCurrencies::Has(int type)
{
  const auto keeper = Keepers().find(type);
  // An unknown type is just false here, but `Count` and `Add` throw for it through `at`, so ask
  // this first.
  return keeper != Keepers().end() && keeper->second.has();
}

int ForeignCurrencies::Count(int type, GameMode mode)
{
  return Keepers().at(type).count(mode);
}

void ForeignCurrencies::Add(int type, GameMode mode, int by)
{
  Keepers().at(type).add(mode, by);
}
