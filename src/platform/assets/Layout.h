#pragma once

#include <deque>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// A layout as a tree of elements. It is an `object` with components and children, a `scene` with several
// objects, or plain data, whose element has the name of its class. The packer makes it from the files that
// people write; archives contain the packed form.
struct Layout {
  // The place in the written file. Empty for layouts from archives.
  struct Place {
    const std::string* file = nullptr;
    int line = 0;
  };
  struct Attribute {
    std::string_view name, text;
    Place place;
  };
  struct Element {
    std::string_view name;
    std::vector<Attribute> attributes;
    std::vector<Element> children;
    Place place;

    const Attribute* Find(std::string_view attribute) const;
    std::string_view Get(std::string_view attribute) const;  // "" when the attribute is missing
    bool isObject() const { return name == "object"; }
  };

  Element top;
  bool isData() const { return !top.isObject() && top.name != "scene"; }
  std::shared_ptr<std::deque<std::string>> texts;  // the memory for all `string_view`s of this layout

  std::string Pack() const;
  static std::optional<Layout> Unpack(std::string bytes);  // none for other data or an older version
};
