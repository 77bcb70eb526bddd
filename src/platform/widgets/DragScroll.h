#pragma once

#include "platform/scene/Component.h"
#include "platform/widgets/ScrollView.h"

// While this is switched off, drags on its object, or on anything below it, move no list. With `scrollView`
// they move that list, also if the object is outside it. For a list around the object this component isn't
// needed.
class DragScroll : public Component {
  REFLECTED
 public:
  Ref<ScrollView> scrollView;
};
