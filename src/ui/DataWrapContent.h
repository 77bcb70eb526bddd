#pragma once

#include <functional>
#include <memory>

#include "platform/widgets/ScrollView.h"
#include "ui/AttriWrapContent.h"
#include "ui/DataWrapContentItem.h"

class WrapScrollViewEventHandler;

// A list of any length in the few cells of an `AttriWrapContent`, which are bound to other data as one
// scrolls:
//   list->SetDatas({mail1, mail2}, true);
class DataWrapContent : public Component {
  REFLECTED
 public:
  DataWrapContent();
  ~DataWrapContent() override;

  // What comes before the list has started shows when it does. Whoever changes its data sets them again;
  // without `resetScrollView` the player stays where they were.
  void SetDatas(const Args& data, bool resetScrollView);
  void JumpToData(const Value& data);        // until its line is in view; in a vertical list
  void UpdateAttribute(const Args& params);  // for all cells, also those that are still to come
  Value GetData(int rowIndex, int colIndex) const;
  // Each with its place in its line.
  void ForEachCell(const std::function<void(DataWrapContentItem& cell, int place)>& visit) const;

  void OnUpdateItem(Object* go, int index, int realIndex);
  void UpdateAllItem();
  void ResetScrollView(Vec2 offsetFromBegin);  // so far scrolled away from the beginning
  void UpdateWrapContentMinMax();
  void GetScrollViewInitPosition();
  bool InitGridAttribute();

 protected:
  void Start() override;
  void Update() override;

 private:
  int PerLine() const { return mbHorizontal ? mRowLimit : mColLimit; }
  void StayInView();

  IAttriWrapContentImp* mImp = nullptr;  // that of the component beside this
  std::unique_ptr<WrapScrollViewEventHandler> wrapEventHandler;
  int mColLimit = -1, mRowLimit = -1;
  Args mDatas;
  Args mUpateAttributeParam;
  Vec2 panelInitclipOffset;
  Ref<ScrollView> mScroll;
  bool mbHorizontal = false, mbGetInitPosition = false, mbHaveInit = false;
};
