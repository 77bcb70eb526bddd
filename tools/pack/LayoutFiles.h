#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "platform/assets/Layout.h"
#include "tools/pack/Problems.h"

namespace pugi {
class xml_node;
}

// The layouts that people write, as XML, with their short forms written out: `is="pieces/Close"` begins as
// that other layout, into which what is written inside is merged; `repeat="1-15"` makes numbered copies.
class LayoutFiles {
 public:
  LayoutFiles(std::string folder, Problems& problems);
  // "Views/UIMask"; none when there is no such file or it can't be read.
  const Layout* Get(const std::string& name);

 private:
  struct Source;

  bool Read(const std::string& name, Layout& layout);
  void ReadNode(const pugi::xml_node& node, const Source& source, std::vector<Layout::Element>& siblings);
  void AddObject(Layout::Element object, std::vector<Layout::Element>& siblings);
  void Repeat(const Layout::Element& object, const Layout::Attribute& range,
              std::vector<Layout::Element>& siblings);
  void Number(Layout::Element& element, const std::string& number);
  std::string_view Keep(std::string text);

  std::string folder_;
  Problems& problems_;
  std::map<std::string, std::unique_ptr<Layout>> layouts_;  // none for a broken one and for those being read
  std::shared_ptr<std::deque<std::string>> texts_ = std::make_shared<std::deque<std::string>>();
};
