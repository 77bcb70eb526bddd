#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Event.h"
#include "platform/scene/Component.h"

// What an event or action of a layout does, as written: "path:Method" hands on the event's own arguments,
// "path:Method(3, 'a, b')" passes these; "path:Class.Method" says which component is meant.
struct WrittenCall {
  std::string path, type, method;
  std::vector<std::string> arguments;
  bool passOwn = true;

  // Several are parted by ";". None when the text is no call.
  static std::optional<std::vector<WrittenCall>> ReadAll(std::string_view text);

  bool IsFor(const Component& component) const;
  std::optional<Binding> BindTo(Component& component) const;  // none when the method takes other arguments
};
