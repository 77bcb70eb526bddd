#pragma once

#include "platform/widgets/Label.h"

// Something to read about a thing, under its title. The row gets as high as the words are.
class InfoRow : public Component {
  REFLECTED
 public:
  Ref<Label> TypeTxt, Content;
  Ref<Widget> InfoItem;  // the ground of the words, or the room that they take
  int margin = 0;        // added to the height of the words

  void Set(const std::string& title, const std::string& words);  // both are texts of the tables
};
