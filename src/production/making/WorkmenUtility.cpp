/*
 * Keeps the kinds of production in one map and finds the right one for an id, a record or a kind
 * number. Ids and records are offered to the kinds in turn, while a kind number leads straight to
 * its entry. Parsers and handlers stay in the map, so callers get plain pointers that they don't
 * own.
 */
#include "production/making/WorkmenUtility.h"

#include <map>

namespace {

struct Joined {
  WorkmenKind kind;
  std::unique_ptr<IWorkmenServerDataHandler> parser;
  std::unique_ptr<IWorkmenEventHander> handler;
};

std::map<int, Joined>& Kinds()
{
  // Made at the first use, because kinds join from static objects in several source files, and the
  // order in which those are constructed isn't fixed.
  static std::map<int, Joined> kinds;
  return kinds;
}

// Asks the kinds one after another until one returns a result.
template <class R, class A>
R First(R (*WorkmenKind::*ask)(A), A what)
{
  for (const auto& [type, joined] : Kinds()) {
    // A kind may lack some of the functions.
    if (!(joined.kind.*ask)) continue;
    if (R found = (joined.kind.*ask)(what)) return found;
  }
  return {};
}

// Finds a part of a kind and makes it at the first call.
template <class T>
T* PartOf(int type, std::unique_ptr<T> Joined::*part, std::unique_ptr<T> (*WorkmenKind::*make)())
{
  const auto found = Kinds().find(type);
  if (found == Kinds().end()) return nullptr;
  Joined& joined = found->second;
  if (!(joined.*part) && joined.kind.*make) joined.*part = (joined.kind.*make)();
  return (joined.*part).get();
}

}  // namespace

WorkmenUtility::Kind::Kind(int type, const WorkmenKind& kind)
{
  // Joining again with the same number replaces the functions but keeps a parser or handler
  // already made.
  Kinds()[type].kind = kind;
}

std::shared_ptr<IWorkmenConfig> WorkmenUtility::GetWorkmenConfig(int buildingDefId)
{
  return First(&WorkmenKind::config, buildingDefId);
}

std::shared_ptr<IWorkmenProductConfig> WorkmenUtility::GetProductConfig(int produceId)
{
  return First(&WorkmenKind::product, produceId);
}

std::shared_ptr<IWorkmenProductServerInfo> WorkmenUtility::GetProductServerInfo(const Value& serverinfo)
{
  // The types are written out because the compiler would deduce `Value` from the argument but
  // `const Value&` from the function, and reject the call.
  return First<std::shared_ptr<IWorkmenProductServerInfo>, const Value&>(&WorkmenKind::serverInfo,
                                                                         serverinfo);
}

IWorkmenServerDataHandler* WorkmenUtility::GetServerDataHandler(int type)
{
  return PartOf(type, &Joined::parser, &WorkmenKind::parser);
}

IWorkmenEventHander* WorkmenUtility::GetEventHandler(int type)
{
  return PartOf(type, &Joined::handler, &WorkmenKind::handler);
}
