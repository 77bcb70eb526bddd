#pragma once

#include <functional>
#include <memory>

#include "platform/widgets/ScrollView.h"
#include "ui/lists/AttriWrapContent.h"
#include "ui/lists/DataWrapContentItem.h"

class WrapScrollViewEventHandler;

// A list of any length that needs only the few cells of an `AttriWrapContent`. While it scrolls, the cells
// get other data:
//   list->SetDatas({mail1, mail2}, true);
class DataWrapContent : public Component {
  REFLECTED
 public:
  DataWrapContent();
  ~DataWrapContent() override;

  // May be called before the list has started. Call it again when the data have changed. Without
  // `resetScrollView` the list stays where it was scrolled.
  void SetDatas(const Args& data, bool resetScrollView);
  // For a vertical list to which others may add entries while the player reads: what is in view stays there.
  // At the top of the list the player sees the new entries.
  void UpdateDatas(const Args& data);
  void JumpToData(const Value& data);        // scrolls until this entry is visible; only for vertical lists
  void UpdateAttribute(const Args& params);  // for all cells, also those that are made later
  Value GetData(int rowIndex, int colIndex) const;
  // `place` is the cell's place in its line.
  void ForEachCell(const std::function<void(DataWrapContentItem& cell, int place)>& visit) const;

  void OnUpdateItem(Object* go, int index, int realIndex);
  void UpdateAllItem();
  void ResetScrollView(Vec2 offsetFromBegin);  // scrolls to the beginning and then by this offset
  void CloseGap();  // if a list that got shorter ends above the lower edge, moves it down
  void UpdateWrapContentMinMax();
  void GetScrollViewInitPosition();
  bool InitGridAttribute();

 protected:
  void Start() override;
  void Update() override;

 private:
  int PerLine() const { return mbHorizontal ? mRowLimit : mColLimit; }
  float Length() const;
  void StayInView();

  IAttriWrapContentImp* mImp = nullptr;  // from the `AttriWrapContent` on the same object
  std::unique_ptr<WrapScrollViewEventHandler> wrapEventHandler;
  int mColLimit = -1, mRowLimit = -1;
  Args mDatas;
  Args mUpateAttributeParam;
  Vec2 panelInitclipOffset;
  Ref<ScrollView> mScroll;
  bool mbHorizontal = false, mbGetInitPosition = false, mbHaveInit = false;
};
