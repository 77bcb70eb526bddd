/*
 * Fetches recommended guilds page by page and draws them in a scrolling list that can also hold a
 * search result. m_ListCOCRecommend collects the pages, while m_ListShowCache holds what is drawn.
 * When the last recommended row is filled, _RequestRecommendList asks for the next page.
 * m_IsRequesting, m_NextCanRequestTime and question_ decide whether a request goes out and whether
 * its answer still counts. A search puts its guild into the same cells, and Show brings the
 * recommendations back.
 */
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

constexpr int mostGuilds = 500, mostCells = 8;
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
  _isShowRecommendList = true;
  // If the list is empty, the answer may never have come. So ask again.
  if (requestNewList || m_ListCOCRecommend.empty()) return _RequestRecommendList(true);
  _RefreshListUI(m_ListCOCRecommend, true);
}

// The list doesn't show the player's own guild.
bool COCSearchUI::IsListed(const COCInfo& cocInfo) const
{
  return cocInfo.cocId() != COCHelper::Instance()->myCOCId();
}

bool COCSearchUI::IsRequested(const COCInfo& cocInfo) const
{
  return std::ranges::count(m_ListRequestedCOCId, cocInfo.cocId()) > 0;
}

void COCSearchUI::_RequestRecommendList(bool reset)
{
  if (reset) {
    // A time of zero has long passed, so a wait left from the old list doesn't hold up the new
    // one.
    m_RequestPage.currIndex = m_NextCanRequestTime = 0;
    m_ListCOCRecommend.clear();
    m_ListRequestedCOCId.clear();
    m_IsRequesting = false;
    question_++;  // a page of the old list may still come
  }
  const bool isFull = m_ListCOCRecommend.size() >= mostGuilds;
  // One request runs at a time because currIndex moves on when the answer arrives. A second one
  // sent before that would fetch the same page again.
  if (m_IsRequesting || isFull || m_NextCanRequestTime >= ServerTime::Now()) return;
  m_IsRequesting = true;
  const auto received = [=, this, question = question_](COCNetStatus status, int count,
                                                        const COCInfoList& guilds,
                                                        const std::vector<int>& requested) {
    // A late answer must not touch m_IsRequesting either, since the flag now belongs to the newer
    // request.
    if (question != question_) return;
    m_IsRequesting = false;
    // A page that arrives while the list is hidden is dropped. As currIndex hasn't moved, the same
    // page can be requested again.
    if (!IsShowing()) return;
    const bool isGood = _CheckRecommendListStatus(status);
    // Fewer guilds than a full page mean the end of the list. With 20 to a page, an answer of 7
    // stops further requests for 300 seconds, and so does a status that isn't accepted.
    if (!isGood || count < m_RequestPage.dataCount) m_NextCanRequestTime = ServerTime::Now() + wait;
    if (isGood) {
      _OnRecommendListHandle(guilds, requested);
      // This counts what the server sent, not what was kept. If IsListed rejects one guild of 20,
      // the list grows by 19, but the next page still starts at 20.
      m_RequestPage.currIndex += count;
    } else {
      COCNetHelper::Instance()->ShowNetStatusInfo(status);
    }
    // While a search result is on the screen, the page is stored but not drawn.
    if (_isShowRecommendList) _RefreshListUI(m_ListCOCRecommend, reset);
  };
  const auto failed = [=, this, question = question_](int, const std::string&) {
    if (question != question_) return;
    m_IsRequesting = false;
    if (IsShowing() && _isShowRecommendList) _RefreshListUI(m_ListCOCRecommend, reset);
  };
  COCNetHelper::Instance()->SendRecommendedList(m_RequestPage.currIndex, m_RequestPage.dataCount,
                                                {this, received}, {this, failed});
}

void COCSearchUI::_OnRecommendListHandle(const COCInfoList& guilds, const std::vector<int>& requested)
{
  for (const auto& guild : guilds) {
    const auto isSame = [&](const auto& other) { return other->cocId() == guild->cocId(); };
    if (m_ListCOCRecommend.size() >= mostGuilds) break;
    // If two pages overlap, a guild keeps the place where it first came.
    if (IsListed(*guild) && std::ranges::none_of(m_ListCOCRecommend, isSame))
      m_ListCOCRecommend.push_back(guild);
  }
  for (const int cocId : requested) {
    if (std::ranges::count(m_ListRequestedCOCId, cocId) == 0) m_ListRequestedCOCId.push_back(cocId);
  }
}

// The list uses a few cells again and again while it scrolls. With only one guild this isn't needed.
void COCSearchUI::_RefreshListUI(const std::optional<COCInfoList>& listCOC, bool resetPosition)
{
  if (listCOC) {
    m_ListShowCache = *listCOC;
    // The lists are compared by their pointers. A search result normally differs from the
    // recommendations, so filling its last row doesn't ask for another page.
    _isShowRecommendList = m_ListShowCache == m_ListCOCRecommend;
  }
  const int count = static_cast<int>(m_ListShowCache.size());
  ::Show(m_Empty, count == 0);
  const auto cells =
      Utility::ResizeByTemplate(m_GridCOCList, m_GridCOCTemplate, std::min(count, mostCells), false);
  m_WCCOCList->SetIsEnabled(count > 1);
  // Rows count downwards from 0, so 5 guilds give a lowest index of -4. For one guild or none it
  // is 0.
  m_WCCOCList->minIndex = std::min(1 - count, 0);
  if (count > 1) {
    m_WCCOCList->ResetChildList(true);
    m_WCCOCList->WrapContent();
  } else if (count == 1) {
    m_GridCOCList->Reposition();
    // The wrapping is switched off for a single guild and won't fill the cell, so it is filled
    // here.
    _UpdateRecommendCOCUI(cells[0], m_ListShowCache[0]);
  }
  if (resetPosition) UIScrollViewExtends::ResetPositionEx(m_SVCOCList, false, true);
  m_SVCOCList->RestrictWithinBounds(true);
}

void COCSearchUI::RefreshRows()
{
  // With several guilds the wrapping writes its cells again. Otherwise the empty optional tells
  // _RefreshListUI to keep m_ListShowCache.
  if (m_ListShowCache.size() > 1) return m_WCCOCList->ResetChildList(false);
  _RefreshListUI({}, false);
}

// The list counts its rows 0, -1, -2 and so on.
void COCSearchUI::__UpdateRecommendCOCUIWrapper(Object* go, int, int realIndex)
{
  const auto place = static_cast<size_t>(std::abs(realIndex));
  if (place < m_ListShowCache.size()) _UpdateRecommendCOCUI(Ref<Object>(go), m_ListShowCache[place]);
  // With 40 guilds the last row has index -39 and place 39. As 39 + 1 >= 40, filling it asks for
  // the next page.
  if (_isShowRecommendList && place + 1 >= m_ListShowCache.size()) _RequestRecommendList(false);
}

void COCSearchUI::_UpdateRecommendCOCUI(const Ref<Object>& go, const COCInfoPtr& cocInfo)
{
  Utility::RefreshCOCInfoUI(go, cocInfo.get());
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
  // Text that yields no id isn't sent. The player sees the same hint as for an id without a guild.
  if (!cocId) return ShowHint("coc_hint_notFindcoc");
  const auto found = [this](COCNetStatus status, const COCInfoPtr& guild) {
    if (!IsShowing()) return;
    const bool isFound = status == COCNetStatus::Success && guild;
    ShowHint(isFound ? "" : "coc_hint_notFindcoc");
    if (!isFound) return;
    _RefreshListUI(COCInfoList{guild}, true);
  };
  COCNetHelper::Instance()->SendSearch(*cocId, {this, found});
}
