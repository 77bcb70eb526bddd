/*
 * Declares one method for each fixed colour and a general one for a colour of the caller's choice;
 * each replaces the label's whole text.
 */
#pragma once

#include <string>

#include "platform/widgets/Label.h"

// Writes texts in the game's fixed colours. Does nothing without a label.
struct UILabelX {
  static void BrownText(const Ref<Label>& label, const std::string& content);
  static void RedText(const Ref<Label>& label, const std::string& content);
  static void GreenText(const Ref<Label>& label, const std::string& content);
  static void GrayText(const Ref<Label>& label, const std::string& content);
  static void WhiteText(const Ref<Label>& label, const std::string& content);
  static void BlackText(const Ref<Label>& label, const std::string& content);
  // `color` is written as eight hexadecimal digits without a leading sign, like "ffffffff" for
  // white.
  static void CustomText(const Ref<Label>& label, const std::string& color, const std::string& content);
};
