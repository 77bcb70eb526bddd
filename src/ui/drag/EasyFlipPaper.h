#pragma once

#include <set>

#include "ui/drag/EasyPaper.h"

namespace EasyFlip {

// A book whose papers turn. It makes the papers from a template, and a subclass fills each in
// `__OnCreatePaper`. Only two papers are visible: the last one that was turned, and the next one.
class EasyFlipPaper : public Component {
  REFLECTED
 public:
  float m_FlipSpeed = 1;  // papers in a second
  Ref<EasyPaper> m_EasyPaperTemplate;
  Ref<Object> m_FrontPageTemplate, m_BackPageTemplate;
  float m_FlipDeltaTime = 0.5f;       // seconds from the start of one paper to the start of the next
  Delegate<void()> completeCallback;  // called after each change of the page

  int maxPape() const { return m_MaxPage; }
  void SetMaxPape(int count);
  void SetCurrentPage(int page, bool withAnim = true);  // with `withAnim` it is ignored while papers turn
  int GetCurrentPage() const { return m_CurrPage; }
  Ref<EasyPaper> GetPaperAtIndex(int index) const;
  Ref<EasyPaper> GetPaper(int page) const { return GetPaperAtIndex(page - 1); }
  bool isFlipping() const;
  void Show();
  void Hide();
  void SetDepth(int depth) { m_Depth = depth; }  // used at the next change
  void RefreshUI();
  // Only for scripts
  float flipSpeed() const { return m_FlipSpeed; }
  void SetFlipSpeed(float speed) { m_FlipSpeed = speed; }

  Ref<Object> GetFrontPageInstance() const
  {
    return m_FrontPageTemplate ? m_FrontPageTemplate->Clone() : Ref<Object>();
  }
  Ref<Object> GetBackPageInstance() const
  {
    return m_BackPageTemplate ? m_BackPageTemplate->Clone() : Ref<Object>();
  }

 protected:
  void OnDisable() override;
  virtual void __OnCreatePaper(const Ref<EasyPaper>& paper) {}

 private:
  void AddPaper();
  void Open(int oldPage, int page);
  Routine Turn(int oldPage, int page);
  void Begin(int index, int below, bool isForward);

  std::vector<Ref<EasyPaper>> m_ListEasyPaper;  // papers that are hidden are used again
  bool m_IsShowing = false;
  int m_Depth = -1, m_CurrPage = -1, m_MaxPage = 0;
  std::set<int> turning_;
};

}  // namespace EasyFlip
