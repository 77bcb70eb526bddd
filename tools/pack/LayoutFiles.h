#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "platform/assets/Layout.h"
#include "tools/pack/Problems.h"

namespace pugi {
class xml_node;
}

// Reads the layouts that people write in XML. These short forms are replaced by what they mean:
//   is="pieces/Close"   begins with that other layout, and merges into it what is written inside
//   insteadOf="Widget"  replaces this component of the piece by another one, which keeps its fields
//   repeat="1-15"       makes numbered copies; inside, {n} is the number
//   size="640 400"      sets {w} and {h} for everything inside that has no size of its own
//   text="shop_title"   sets the text of the first label inside, in the player's language
//   sprite="button_red" sets the picture of the first sprite inside
//   onClick="/:Close"   names the method that a tap calls
class LayoutFiles {
 public:
  LayoutFiles(std::string folder, Problems& problems);
  // The name is, for example, "Views/UIMask". Returns nullptr when there is no such file or it can't be read.
  const Layout* Get(const std::string& name);

 private:
  struct Source;
  using Size = std::vector<std::pair<std::string_view, std::string>>;  // "w" and "h"; empty when unknown

  const Layout* Begun(const std::string& name);  // others may still change its sizes and texts
  bool Read(const std::string& name, Layout& layout);
  void ReadNode(const pugi::xml_node& node, const Source& source, std::vector<Layout::Element>& siblings);
  void AddObject(Layout::Element object, std::vector<Layout::Element>& siblings);
  void Merge(Layout::Element& into, const Layout::Element& from);
  void Repeat(const Layout::Element& object, const Layout::Attribute& range,
              std::vector<Layout::Element>& siblings);
  void Complete(Layout::Element& object, Size size);
  Layout::Element* SetFirst(Layout::Element& object, std::string_view component, std::string_view field,
                            const Layout::Attribute& written);
  void Put(Layout::Element& element, std::string_view name, std::string_view value);
  void PutEverywhere(Layout::Element& element, std::string_view name, std::string_view value);
  std::string_view Keep(std::string text);

  std::string folder_;
  Problems& problems_;
  // These hold nullptr for layouts that are broken or still being read.
  std::map<std::string, std::unique_ptr<Layout>> begun_, layouts_;
  // Objects that are written without a place, so they can only change a part of a piece. They are known by
  // the address where their element begins.
  std::set<const char*> changes_;
  std::shared_ptr<std::deque<std::string>> texts_ = std::make_shared<std::deque<std::string>>();
};
