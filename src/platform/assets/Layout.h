#pragma once

#include <deque>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// A layout as a tree of elements, ready to be built: an `object` with its components and children, a `scene`
// of several objects, or plain data, whose element is named as its class. The packer makes it of files that
// people write; archives hold it packed.
struct Layout {
  // Where something was written; nowhere for what comes from an archive.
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
    std::string_view Get(std::string_view attribute) const;  // "" when it isn't written
    bool isObject() const { return name == "object"; }
  };

  Element top;
  bool isData() const { return !top.isObject() && top.name != "scene"; }
  std::shared_ptr<std::deque<std::string>> texts;  // what all the views look at

  std::string Pack() const;
  static std::optional<Layout> Unpack(
      std::string bytes);  // none when they are no such thing, or an older form
};
