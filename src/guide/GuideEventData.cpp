/*
 * Splits a table entry in two stages: "@" parts the event from its check method, then "#" parts
 * each name from its values. The sign in front is tested before splitting and gives the direction.
 */
#include "guide/GuideEventData.h"

#include <stdexcept>

#include "platform/base/Text.h"

namespace {

// Returns the part before the first "#" and puts the values after it into `values`.
std::string TakeName(const std::string& piece, std::vector<std::string>& values)
{
  values = Text::Split(piece, "#");
  std::string name = values.front();
  values.erase(values.begin());
  return name;
}

}  // namespace

bool GuideEventData::IsMsgEventName(const std::string& entry)
{
  return entry.starts_with('$') || entry.starts_with('!');
}

GuideEventData GuideEventData::Parse(const std::string& eventData)
{
  if (eventData.empty()) throw std::invalid_argument("eventData");
  const std::string entry(Text::Trim(eventData));
  if (!IsMsgEventName(entry)) throw std::runtime_error("Not Guide Event Format, " + entry);
  GuideEventData read;
  const auto pieces = Text::Split(entry, "@");
  read.isNext = entry.starts_with('$');
  // "$EditTownName.HasInput" loses its sign here; the check above ensures there is one. "Goto#3#2"
  // then becomes the method "Goto" with the values "3" and "2".
  read.eventName = TakeName(pieces[0], read.parameters).substr(1);
  for (size_t i = 1; i < pieces.size(); i++)
    read.validateMethodName = TakeName(pieces[i], read.validateParameters);
  return read;
}
