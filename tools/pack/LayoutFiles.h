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

// The layouts that people write, as XML, with their short forms written out:
//   is="pieces/Close"   begins as that other layout, into which what is written inside is merged
//   insteadOf="Widget"  puts a component in the place of one of the piece, and keeps its fields
//   repeat="1-15"       makes numbered copies; inside, {n} is the number
//   size="640 400"      is {w} and {h} for all inside, as far as that has no size of its own
//   text="shop_title"   is what the first label in it says, in the player's language
//   sprite="button_red" is what the first sprite in it shows
//   onClick="/:Close"   is who hears of a tap
class LayoutFiles {
 public:
  LayoutFiles(std::string folder, Problems& problems);
  // "Views/UIMask"; none when there is no such file or it can't be read.
  const Layout* Get(const std::string& name);

 private:
  struct Source;
  using Size = std::vector<std::pair<std::string_view, std::string>>;  // "w" and "h", or none known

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
  // None for a broken one and for those being read.
  std::map<std::string, std::unique_ptr<Layout>> begun_, layouts_;
  // Objects that can only be meant to change one of a piece, by where their elements begin.
  std::set<const char*> changes_;
  std::shared_ptr<std::deque<std::string>> texts_ = std::make_shared<std::deque<std::string>>();
};
