#include "guild/hall/COCSearchUI.h"

#include <algorithm>

#include "config/TextOf.h"
#include "core/time/ServerTime.h"
#include "guild/members/COCHelper.h"
#include "guild/members/COCIdExtension.h"
#include "guild/members/COCNetHelper.h"
#include "guild/members/COCUtility.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "platform/scene/Show.h"
#include "ui/lists/UIScrollViewExtends.h"
#include "ui/parts/Utility.h"

REFLECT(COCSearchUI, COCSubUI, m_InputCOCTag, m_BtnSearch, m_LBSearchTip, m_GridCOCList, m_GridCOCTemplate,
        m_WCCOCList, m_SVCOCList, m_Empty)

namespace {

constexpr int pageSize = 20, mostGuilds = 500, mostCells = 8;
constexpr int wait = 300;  // seconds until the server is asked again after the end of the list

}  // namespace

void COCSearchUI::Awake()
{
  m_BtnSearch->onClick = {this, &COCSearchUI::_OnBtnSearchClicked};
  m_WCCOCList->onInitializeItem = {this, &COCSearchUI::__UpdateRecommendCOCUIWrapper};
}

void COCSearchUI::Begin()
{
  object()->SetActive(true);
  m_InputCOCTag->defaultText = TextOf("coc_txt_entercocName");
  m_InputCOCTag->SetText("");
  ShowHint("");
}

void COCSearchUI::Show(bool requestNewList)
{
  Begin();
  const auto received = [=, this](const COCInfoPtr& guild) {
    if (!IsShowing()) return;
    if (!guild) return COCNetHelper::Instance()->ShowNetStatusInfo(COCNetStatus::NotInCOC);
    ShowRecommended(requestNewList);
  };
  COCHelper::Instance()->GetMyCOCInfo({this, received}, false, true, true);
}

void COCSearchUI::ShowRecommended(bool requestNewList)
{
  isSearchResult_ = false;
  // If the list is empty, the answer may never have come. So ask again.
  if (requestNewList || m_ListCOCRecommend.empty()) return _RequestRecommendList(true);
  _RefreshListUI(true);
}

// The list doesn't show the player's own guild.
bool COCSearchUI::IsListed(const COCInfo& cocInfo) const
{
  return cocInfo.cocId() != COCHelper::Instance()->myCOCId();
}

void COCSearchUI::_RequestRecommendList(bool reset)
{
  if (reset) {
    currIndex_ = m_NextCanRequestTime = 0;
    m_ListCOCRecommend.clear();
    m_ListRequestedCOCId.clear();
    m_IsRequesting = false;
    question_++;  // a page of the old list may still come
  }
  const bool isFull = m_ListCOCRecommend.size() >= mostGuilds;
  if (m_IsRequesting || isFull || m_NextCanRequestTime >= ServerTime::Now()) return;
  m_IsRequesting = true;
  const auto received = [=, this, question = question_](COCNetStatus status, int count,
                                                        const COCInfoList& guilds,
                                                        const std::vector<int>& requested) {
    if (question != question_) return;
    m_IsRequesting = false;
    if (!IsShowing()) return;
    const bool isGood = _CheckRecommendListStatus(status);
    if (!isGood || count < pageSize) m_NextCanRequestTime = ServerTime::Now() + wait;
    if (isGood) {
      _OnRecommendListHandle(guilds, requested);
      currIndex_ += count;
    } else {
      COCNetHelper::Instance()->ShowNetStatusInfo(status);
    }
    if (!isSearchResult_) _RefreshListUI(reset);
  };
  const auto failed = [=, this, question = question_](int, const std::string&) {
    if (question != question_) return;
    m_IsRequesting = false;
    if (IsShowing() && !isSearchResult_) _RefreshListUI(reset);
  };
  COCNetHelper::Instance()->SendRecommendedList(currIndex_, pageSize, {this, received}, {this, failed});
}

void COCSearchUI::_OnRecommendListHandle(const COCInfoList& guilds, const std::vector<int>& requested)
{
  for (const auto& guild : guilds) {
    const auto isSame = [&](const auto& other) { return other->cocId() == guild->cocId(); };
    if (m_ListCOCRecommend.size() >= mostGuilds) break;
    if (IsListed(*guild) && std::ranges::none_of(m_ListCOCRecommend, isSame))
      m_ListCOCRecommend.push_back(guild);
  }
  m_ListRequestedCOCId.insert(requested.begin(), requested.end());
}

// The list uses a few cells again and again while it scrolls. With only one guild this isn't needed.
void COCSearchUI::_RefreshListUI(bool resetPosition)
{
  if (!isSearchResult_) listShow_ = m_ListCOCRecommend;
  const int count = static_cast<int>(listShow_.size());
  ::Show(m_Empty, count == 0);
  const auto cells =
      Utility::ResizeByTemplate(m_GridCOCList, m_GridCOCTemplate, std::min(count, mostCells), false);
  m_WCCOCList->SetIsEnabled(count > 1);
  m_WCCOCList->minIndex = std::min(1 - count, 0);
  if (count > 1) {
    m_WCCOCList->ResetChildList(true);
    m_WCCOCList->WrapContent();
  } else if (count == 1) {
    m_GridCOCList->Reposition();
    _UpdateRecommendCOCUI(cells[0], listShow_[0]);
  }
  if (resetPosition) UIScrollViewExtends::ResetPositionEx(m_SVCOCList, false, true);
  m_SVCOCList->RestrictWithinBounds(true);
}

void COCSearchUI::RefreshRows()
{
  if (listShow_.size() > 1) return m_WCCOCList->ResetChildList(false);
  _RefreshListUI(false);
}

// The list counts its rows 0, -1, -2 and so on.
void COCSearchUI::__UpdateRecommendCOCUIWrapper(Object* go, int, int realIndex)
{
  const auto place = static_cast<size_t>(std::abs(realIndex));
  if (place < listShow_.size()) _UpdateRecommendCOCUI(Ref<Object>(go), listShow_[place]);
  if (!isSearchResult_ && place + 1 >= listShow_.size()) _RequestRecommendList(false);
}

void COCSearchUI::_UpdateRecommendCOCUI(const Ref<Object>& go, const COCInfoPtr& cocInfo)
{
  COCUtility::RefreshCOCInfoUI(go, cocInfo.get());
  Utility::SetText(go, "lb_member_count", COCUtility::MemberCount(*cocInfo));
}

void COCSearchUI::ShowHint(const std::string& textId)
{
  m_LBSearchTip->SetText(textId.empty() ? "" : TextOf(textId));
}

void COCSearchUI::_OnBtnSearchClicked(Object*)
{
  const std::string text = m_InputCOCTag->text();
  if (text.empty()) return ShowHint("coc_hint_cannotEmpty");
  const bool isTag = COCHelper::idMode == COCHelper::COCIDMode::Tag;
  const auto cocId = isTag ? COCIdExtension::ToCOCId(text) : Text::ToNumber<int>(text);
  if (!cocId) return ShowHint("coc_hint_notFindcoc");
  const auto found = [this](COCNetStatus status, const COCInfoPtr& guild) {
    if (!IsShowing()) return;
    const bool isFound = status == COCNetStatus::Success && guild;
    ShowHint(isFound ? "" : "coc_hint_notFindcoc");
    if (!isFound) return;
    isSearchResult_ = true;
    listShow_ = {guild};
    _RefreshListUI(true);
  };
  COCNetHelper::Instance()->SendSearch(*cocId, {this, found});
}
