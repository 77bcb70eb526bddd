#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/assets/Layout.h"
#include "platform/assets/Template.h"
#include "platform/base/Type.h"

// Makes the objects and components of a layout and then sets their fields, which may refer to all of them.
// The game and the packer both use this class, so the packer reports every mistake that the game would meet.
class LayoutBuilder {
 public:
  using FindAsset = std::function<AssetPtr(std::string_view path)>;
  using Report = std::function<void(const Layout::Place& place, const std::string& problem)>;
  struct Made {
    Ref<Component> component;
    const Layout::Element* element;
  };

  LayoutBuilder(FindAsset findAsset, Report report);
  // Leaves out wrong parts of the layout.
  TemplatePtr Build(const Layout& layout);
  // For a layout with plain data: makes an asset of that class with its fields. None for an unknown class.
  AssetPtr BuildData(const Layout& layout);
  const std::vector<Made>& components() const { return made_; }  // those of the last layout

 private:
  // The place of a text in the file, and the object at which its paths start. In plain data there is no
  // object.
  struct Target {
    Object* object;
    const Layout::Place* place;
  };

  void MakeObject(const Layout::Element& element, Object& object);
  void MakeChildren(const Layout::Element& element, Object& object);
  void MakeComponent(const Layout::Element& element, Object& object);

  void SetFields(const Layout::Element& element, const TypeInfo& type, void* record, Object* object);
  void SetField(const TypeInfo& type, void* record, const Target& target, std::string_view name,
                const std::function<void(const Type& type, void* value)>& set);
  void ReadElement(const Layout::Element& element, const Type& type, void* value, Object* object);
  void ReadItems(const Layout::Element& element, const Type& type, void* value, Object* object);

  void ReadText(std::string_view text, const Type& type, void* value, const Target& target);
  void ReadList(std::string_view text, const Type& type, void* value, const Target& target);
  void ReadThing(std::string_view text, const Type& type, void* value, const Target& target);
  void ReadAsset(std::string_view text, const Type& type, void* value, const Target& target);
  void ReadBinding(std::string_view text, const Type& type, void* value, const Target& target);

  Object* FindObject(std::string_view path, const Target& target);  // reports a missing object
  void Complain(const Target& target, const std::string& problem) { report_(*target.place, problem); }

  FindAsset findAsset_;
  Report report_;
  TemplatePtr template_;
  std::vector<Made> made_;
};
