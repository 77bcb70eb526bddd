/*
 * Looks at one component of a built layout at a time and reports what it refers to in vain. The
 * constructor collects the names of scripts and texts once, and each check compares the component
 * with them or with its own atlas and fields. Problems point to the place in the layout where the
 * mistake was written.
 */
#include "tools/pack/LayoutChecks.h"

#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "platform/device/Files.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "ui/parts/UIAutoChangeLanguage.h"

LayoutChecks::LayoutChecks(const std::string& scripts, const std::string& texts, Problems& problems)
    : problems_(problems)
{
  for (const auto& file : Files::List(scripts, ".lua")) {
    const std::string name = file.substr(file.rfind('/') + 1);
    // The 4 characters are ".lua": "Main.lua" is kept as "Main".
    scripts_.insert(name.substr(0, name.size() - 4));
  }
  // The id is what stands before the first tab. A line without a tab counts as an id as a whole.
  for (const auto& file : Files::List(texts, ".tsv")) {
    for (const auto& line : Text::Split(Files::Read(file).value_or(""), "\n"))
      texts_.insert(line.substr(0, line.find('\t')));
  }
}

void LayoutChecks::Check(const LayoutBuilder::Made& made)
{
  CheckPicture(made);
  CheckText(made);
  CheckScripts(made);
  CheckFields(made);
}

// The game wouldn't complain about a missing picture, but just not draw it.
void LayoutChecks::CheckPicture(const LayoutBuilder::Made& made)
{
  // Components of other classes give null here and are passed over.
  const auto* sprite = dynamic_cast<const Sprite*>(made.component.get());
  if (!sprite || sprite->spriteName.empty()) return;
  if (!sprite->atlas) {
    Complain(made, "spriteName", "\"" + sprite->spriteName + "\" needs an atlas");
  } else if (!sprite->atlas->Find(sprite->spriteName)) {
    Complain(made, "spriteName", sprite->atlas->name + " has no picture \"" + sprite->spriteName + "\"");
  }
}

void LayoutChecks::CheckText(const LayoutBuilder::Made& made)
{
  const auto* label = dynamic_cast<const Label*>(made.component.get());
  if (!label || label->text().empty() || texts_.empty() || texts_.contains(label->text())) return;
  // The text is an id only if the object also has this component. Other labels show their text as
  // it is, so it needs no entry.
  if (label->object()->Get<UIAutoChangeLanguage>())
    Complain(made, "text", "there is no text \"" + label->text() + "\"");
}

// Scripts are found by the last part of their name.
void LayoutChecks::CheckScripts(const LayoutBuilder::Made& made)
{
  // Fields are looked up by name, so this works for each class that has one of them, without
  // knowing the class.
  for (const char* name : {"luaScriptName", "hotFixScriptList"}) {
    const Field* field = made.component->typeInfo().FindField(name);
    if (!field) continue;
    const Value value = field->Get(made.component.get());
    Args scripts = value.As<Args>();
    // The field may hold a single name in place of a list. It is then checked like a list of one.
    if (scripts.empty() && !value.ToText().empty()) scripts.push_back(value);
    for (const Value& script : scripts) {
      const std::string whole = script.ToText();
      // For "ui.shop.Main" this looks for "Main". Without a dot, `rfind` gives `npos`, and adding
      // 1 makes it 0, so the whole name is used.
      if (!scripts_.contains(whole.substr(whole.rfind('.') + 1)))
        Complain(made, name, "there is no script \"" + whole + "\"");
    }
  }
}

void LayoutChecks::CheckFields(const LayoutBuilder::Made& made)
{
  const TypeInfo& type = made.component->typeInfo();
  for (const Field* field : type.AllFields()) {
    // Only fields that refer to another thing can be missing in this sense. Optional ones may stay
    // empty, and properties are left out.
    if (field->isOptional || field->isProperty() || field->type->kind != Type::Kind::Thing) continue;
    const bool isWritten = made.element->Find(field->name);  // a path that leads nowhere was reported already
    if (!isWritten && !field->type->thing(field->In(made.component.get())))
      problems_.Add(made.element->place, type.name + " needs \"" + field->name + "\"");
  }
}

// Points to the field if the layout writes it. A value can also come from elsewhere, such as a
// default of the class; then the element has to do.
void LayoutChecks::Complain(const LayoutBuilder::Made& made, std::string_view field,
                            const std::string& problem)
{
  const auto* written = made.element->Find(field);
  problems_.Add(written ? written->place : made.element->place, problem);
}
