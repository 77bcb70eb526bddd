/*
 * Implements the interface for lines and cells with a `WrapList` that is handed in at construction
 * together with the cell size and the limits. The direction isn't known at that point: `mMovement`
 * starts as horizontal, and `CreateContents` receives the real movement along with the cell
 * template.
 */
#pragma once

#include "platform/widgets/WrapList.h"
#include "ui/lists/IAttriWrapContentImp.h"

// Makes the lines and cells of an `AttriWrapContent`. A `WrapList` moves them.
class AttriWrapContentWrapImp : public IAttriWrapContentImp {
 public:
  AttriWrapContentWrapImp(Ref<WrapList> wrapScript, int CellHeight, int CellWidth, int ColLimit,
                          int RowLimit);

  void CreateContents(AttriWrapContent::Movement movement, const Ref<Object>& ItemPrefab) override;
  void ResetChildrenPosition() override;
  void AddUpdateCallBack(const UpdateCallback& callback) override;
  void SetEnable(bool bEnable) override;
  void SetActive(bool bEnable) override;
  void UpdateAttri(int DataCount) override;
  bool HaveGenerateObjects() const override;
  // Returns a reference to the member, so the caller sees later changes of the lines, while
  // `getGameObjectsByIndex` returns a copy of one line.
  const std::vector<Line>& GetGameObjects() const override { return mGameObjects; }
  Line getGameObjectsByIndex(int index) const override;

 private:
  bool isVertical() const { return mMovement == AttriWrapContent::Movement::Vertical; }
  void MakeLine(int number, const Ref<Object>& ItemPrefab);
  void GenerateGameObjects();

  Ref<WrapList> mWrapScript;
  int mCellHeight, mCellWidth, mColLimit, mRowLimit;
  AttriWrapContent::Movement mMovement = AttriWrapContent::Movement::Horizontal;
  std::vector<Line> mGameObjects;
};
