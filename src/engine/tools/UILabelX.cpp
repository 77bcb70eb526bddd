/*
 * Colours a text by wrapping it in a colour code before it reaches the label. The named methods
 * only choose the colour; `CustomText` does the work and checks the label for all of them.
 */
#include "engine/tools/UILabelX.h"

#include "core/basics/StringFormat.h"

void UILabelX::BrownText(const Ref<Label>& label, const std::string& content)
{
  CustomText(label, "8b7556ff", content);
}

void UILabelX::RedText(const Ref<Label>& label, const std::string& content)
{
  // Two hexadecimal digits each for red, green, blue and opacity: ff, 30, 00, ff.
  CustomText(label, "ff3000ff", content);
}

void UILabelX::GreenText(const Ref<Label>& label, const std::string& content)
{
  CustomText(label, "00ff3cff", content);
}

void UILabelX::GrayText(const Ref<Label>& label, const std::string& content)
{
  CustomText(label, "7f7f7fff", content);
}

void UILabelX::WhiteText(const Ref<Label>& label, const std::string& content)
{
  CustomText(label, "ffffffff", content);
}

void UILabelX::BlackText(const Ref<Label>& label, const std::string& content)
{
  CustomText(label, "000000ff", content);
}

void UILabelX::CustomText(const Ref<Label>& label, const std::string& color, const std::string& content)
{
  // The colour goes into the text itself, so the next call replaces both together.
  if (label) label->SetText(StringFormat::FormatFontColor(content, color));
}
