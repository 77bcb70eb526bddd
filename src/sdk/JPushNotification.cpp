/*
 * Plans a reminder for today through the outside push kit. Init registers the object, then
 * CheckLocalNotification reads the table row, TimeOf turns its time into a moment of this day, and
 * addLocal picks a text and sends the wait.
 */
#include "sdk/JPushNotification.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "platform/base/Clock.h"
#include "platform/base/Format.h"
#include "platform/base/Random.h"
#include "platform/outside/Outside.h"

REFLECT(JPushNotification, Component)

void JPushNotification::Init()
{
  object()->name = "RookNotification";
  Outside::Call("push", "init", {object()->name});
  CheckLocalNotification();
}

const Vd_game_pushConfig* JPushNotification::GetPushConfig()
{
  return ConfigManager::Find<Vd_game_pushConfig>();
}

std::optional<DateTime> JPushNotification::TimeOf(const Vd_game_pushConfig& config)
{
  const DateTime today = Clock::Now();
  const std::string text =
      Format("{0}-{1}-{2} {3}", {today.year(), today.month(), today.day(), config.pushTime});
  const auto time = DateTime::FromText(text, "yyyy-M-d H:mm");
  // "9:30" fits the first pattern, and "9:30:15" needs this one. If neither fits, no reminder is
  // planned.
  return time ? time : DateTime::FromText(text, "yyyy-M-d H:mm:ss");
}

void JPushNotification::CheckLocalNotification()
{
  const auto* const config = GetPushConfig();
  const auto time = config ? TimeOf(*config) : std::nullopt;
  if (time) addLocal(*time, 0);
}

void JPushNotification::addLocal(DateTime PushDT, int builderId)
{
  const auto* const config = GetPushConfig();
  const std::int64_t wait = PushDT - Clock::Now();
  // The wait is negative once the time has passed today.
  if (!config || wait < 0) return;
  const auto& [bodies, titles] = std::tie(config->txtIds, config->pushTitleIds);
  // The shorter list sets the limit, because one index picks both the body and its title.
  const size_t count = std::min(bodies.size(), titles.size());
  if (count == 0) return;
  const auto chosen = static_cast<size_t>(Random::Int(0, static_cast<int>(count)));
  // The kit wants whole seconds, so the division drops the rest of the ticks.
  Outside::Call("push", "addLocalNotification",
                {builderId, TextOf(bodies[chosen]), TextOf(titles[chosen]), builderId,
                 static_cast<int>(wait / DateTime::ticksPerSecond), ""});
}
