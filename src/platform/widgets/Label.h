#pragma once

#include <string>
#include <string_view>

#include "platform/base/Delegate.h"
#include "platform/drawing/TextLayout.h"
#include "platform/widgets/Widget.h"

// A text in a window, with marks (see Markup). By default it shrinks to fit its size; it can also be cut, or
// give the widget its size.
class Label : public Widget {
  REFLECTED
 public:
  MEMBER_ENUM(Align, Left, Center, Right)
  MEMBER_ENUM(Fit, Shrink, Clip, Free, Height)

  Delegate<std::string(const std::string&)> textModifier;  // runs on every SetText
  std::string font = "600";                                // the weight
  int fontSize = 24, spacing = 0;
  Align alignment = Align::Center;
  Fit fit = Fit::Shrink;
  Color outline{0, 0, 0, 0};
  int shownLetters = -1;  // -1: all
  // Its numbers are amounts: "12,500", or "12.5K" where that has no room. Not so codes, years and names.
  bool isAmount = false;
  bool isPlain = false;  // shows marks as they were written: for what players write

  void SetText(std::string text);
  const std::string& text() const { return text_; }  // as given, not as shown
  Vec2 textSize() const;
  float letterSize() const;  // `fontSize`, or what was left of it to fit
  int letterCount() const;
  std::string UrlAt(Vec3 world) const;  // "" beside a link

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

  std::string text_, shown_;
  int textNumber_ = 0;  // another one for each text that was set
  // The letters in place, and what they were laid out for.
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
