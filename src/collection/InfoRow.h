#pragma once

#include "platform/widgets/Label.h"

// A title with a text below it. The row is as high as the text needs.
class InfoRow : public Component {
  REFLECTED
 public:
  Ref<Label> TypeTxt, Content;
  Ref<Widget> InfoItem;  // the background of the text
  int margin = 0;        // added to the height of the text

  void Set(const std::string& title, const std::string& words);  // ids of texts
};
