#pragma once

#include <string>
#include <string_view>

#include "platform/base/Delegate.h"
#include "platform/drawing/TextLayout.h"
#include "platform/widgets/Widget.h"

// A text in a window. It may contain marks, see Markup. By default it gets smaller until it fits. It can also
// be cut off, or set the size of the widget.
class Label : public Widget {
  REFLECTED
 public:
  MEMBER_ENUM(Align, Left, Center, Right)
  MEMBER_ENUM(Fit, Shrink, Clip, Free, Height)

  Delegate<std::string(const std::string&)> textModifier;  // changes the text in each `SetText`
  std::string font = "600";                                // weight of the letters
  int fontSize = 24, spacing = 0;
  Align alignment = Align::Center;
  Fit fit = Fit::Shrink;
  Color outline{0, 0, 0, 0};
  int shownLetters = -1;  // -1 shows all
  // Its numbers are amounts. They are shown as "12,500", or as "12.5K" if there is no room. Don't set it for
  // codes, years and names.
  bool isAmount = false;
  bool isPlain = false;  // doesn't interpret marks; for texts of players
  // For an `InputField`: the text cursor is before letter `caret`, or not shown if it is -1. The letters from
  // `underlineBegin` to `underlineEnd` are underlined.
  int caret = -1, underlineBegin = 0, underlineEnd = 0;

  void SetText(std::string text);
  // The text that was set, before it was changed for showing.
  const std::string& text() const { return text_; }
  Vec2 textSize() const;
  float letterSize() const;  // size of the letters, which may be less than `fontSize`
  int letterCount() const;
  std::string UrlAt(Vec3 world) const;  // "" when there is no link
  Rect CaretPlace() const;              // relative to the object

  Bounds localBounds() const override;
  TexturePtr shownTexture() const override;
  void OnFill(Quads& quads) override;
  bool isCrisp() const override { return true; }

 private:
  const TextLayout& Layout() const;
  bool isLight() const;
  void Read(Markup& markup) const;
  void LayOut(Markup& markup, float pixelsPerUnit) const;
  Vec2 UpperLeft(const TextLayout& layout) const;
  Rect FromLayout(const Rect& place) const;

  std::string text_, shown_;
  int textNumber_ = 0;  // changes with each text that is set
  // The arranged letters, and the values with which they were calculated.
  struct Made {
    int textNumber = 0;
    std::string font;
    int fontSize = 0, spacing = 0, width = 0, height = 0;
    Align alignment = Align::Center;
    Fit fit = Fit::Shrink;
    bool hasOutline = false;
    bool isLight = false;
    float pixelsPerUnit = 0;
    int pageVersion = 0;
    friend bool operator==(const Made&, const Made&) = default;
  };
  mutable Made made_;
  mutable TextLayout layout_;
};
