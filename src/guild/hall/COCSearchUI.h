#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "guild/hall/COCSubUI.h"
#include "guild/members/COCNetStatus.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/InputField.h"
#include "platform/widgets/ScrollView.h"
#include "ui/lists/UIWrapContentVoidable.h"

class COCInfo;

// A list of other guilds. The server recommends them page by page. The player can also search for one by its
// id.
class COCSearchUI : public COCSubUI {
  REFLECTED
 public:
  struct COCSearchPageData {
    int currIndex = 0;   // how many guilds the server has sent
    int dataCount = 20;  // how many it sends at once
  };

  Ref<InputField> m_InputCOCTag;
  Ref<EventListener> m_BtnSearch;
  Ref<Label> m_LBSearchTip;  // tells why nothing was found
  Ref<GridLayout> m_GridCOCList;
  Ref<Object> m_GridCOCTemplate;
  Ref<UIWrapContentVoidable> m_WCCOCList;
  Ref<ScrollView> m_SVCOCList;
  Ref<Object> m_Empty;  // shown when there is no guild

  virtual void Show(bool requestNewList);

 protected:
  using COCInfoPtr = std::shared_ptr<COCInfo>;
  using COCInfoList = std::vector<COCInfoPtr>;

  void Awake() override;
  virtual bool _CheckRecommendListStatus(COCNetStatus status) const { return true; }
  virtual void _UpdateRecommendCOCUI(const Ref<Object>& go, const COCInfoPtr& cocInfo);
  virtual bool IsListed(const COCInfo& cocInfo) const;
  bool IsRequested(const COCInfo& cocInfo) const;

  void Begin();
  void ShowRecommended(bool requestNewList);
  void _RefreshListUI(const std::optional<COCInfoList>& listCOC, bool resetPosition);  // none: the same list
  void RefreshRows();  // writes the same guilds again, each in its place
  void _OnBtnSearchClicked(Object* button);

  COCInfoList m_ListCOCRecommend;
  std::vector<int> m_ListRequestedCOCId;  // guilds that the player has asked

 private:
  void _RequestRecommendList(bool reset);
  void _OnRecommendListHandle(const COCInfoList& guilds, const std::vector<int>& requested);
  void __UpdateRecommendCOCUIWrapper(Object* go, int wrapIndex, int realIndex);
  void ShowHint(const std::string& textId);

  COCInfoList m_ListShowCache;
  bool _isShowRecommendList = true;  // otherwise the list is the result of a search
  COCSearchPageData m_RequestPage;
  bool m_IsRequesting = false;
  int question_ = 0;  // changes with each new list
  int m_NextCanRequestTime = 0;
};
