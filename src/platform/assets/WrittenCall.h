#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Event.h"
#include "platform/scene/Component.h"

// A method call for an event or action, as it is written in a layout. "path:Method" passes the event's own
// arguments, "path:Method(3, 'a, b')" passes these. "path:Class.Method" names the component.
struct WrittenCall {
  std::string path, type, method;
  std::vector<std::string> arguments;
  bool passOwn = true;

  // Several calls are separated by ";". None when the text isn't a call.
  static std::optional<std::vector<WrittenCall>> ReadAll(std::string_view text);

  bool IsFor(const Component& component) const;
  std::optional<Binding> BindTo(Component& component) const;  // none when the method needs other arguments
};
