#pragma once

#include "ui/GridList.h"

class CustomButton;

// Shows a list page by page in the `GridList` of its child of that name, with "LeftButton", "RightButton" and
// the number of the page, "2/5", in "GridNum/GridNum".
class PageGridList : public Component {
  REFLECTED
 public:
  using PageChangeDelegate = Delegate<void(int pageNum, const Args& pageData)>;

  PageChangeDelegate OnPageChange;
  bool m_ArrayButtonAutoHide = false;  // a button that leads nowhere hides instead of turning gray

  void SetDatas(const Args& data);
  void JumpToData(const Value& data);
  int GetPageNumByData(const Value& data) const;  // -1 for one that isn't in the list
  Args curPageDatas() const;
  void UpdatePage();

 protected:
  void Awake() override;

 private:
  void OnLeftButtonClick(Object* go);
  void OnRightButtonClick(Object* go);
  void Turn(int by);
  void ShowButton(const Ref<Object>& button, bool isOn) const;

  Ref<Object> LeftButton, RightButton, GridNum;
  Ref<class GridList> Grid;
  int OneGridNum = 0, curPageNum = 0, MaxPageNum = 0;
  Args mData;
};
