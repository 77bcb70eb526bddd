#pragma once

#include "platform/scene/Object.h"
#include "platform/widgets/Panel.h"

namespace EasyFlip {

class EasyFlipPaper;

// A paper of a book, with a front and a back page. To turn, it gets narrow and then wide again.
class EasyPaper : public Component {
  REFLECTED
 public:
  Ref<Panel> m_Panel;  // if empty, the panel of its own object

  void Init(const Ref<EasyFlipPaper>& book);
  void Show();
  void Hide();
  void RefreshUI() { _OnRefreshUI(); }
  void FlipToFront(bool withAnim = true) { Flip(true, withAnim); }
  void FlipToBack(bool withAnim = true) { Flip(false, withAnim); }

  int depth() const { return m_Panel ? m_Panel->depth : -1; }
  void SetDepth(int depth);
  int page = 0;  // the first page is 1
  bool isFlipEnd() const { return m_IsFlipEnd; }
  Delegate<void()> flipEndCallback;
  Ref<Object> frontPage, backPage;
  Ref<EasyFlipPaper> easyFlipPaper;

 protected:
  void Awake() override;
  virtual void _OnInit() {}
  virtual void _OnRefreshUI() {}
  virtual void _OnDepth(int depth) {}
  virtual void _OnBeginFlip(bool isFlipToFront) {}
  virtual void _OnEndFlip(bool isFlipToFront) {}

 private:
  void Flip(bool isToFront, bool withAnim);
  Routine Turn(bool isToFront);
  void __SetCurrentProgress(float progress);
  void StopFlip();
  Ref<Object> Take(const Ref<Object>& made) const;

  float m_CurrFlipProgress = 0;  // 0 is the front page, 1 the back page
  Routine m_FlipEnumerator;
  bool m_IsFlipEnd = true;
};

}  // namespace EasyFlip
