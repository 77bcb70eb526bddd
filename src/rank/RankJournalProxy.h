#pragma once

#include <map>
#include <vector>

#include "core/Singleton.h"
#include "engine/KStaticAssetLoader.h"
#include "platform/base/Event.h"
#include "platform/scene/Object.h"
#include "rank/RankJournalInfo.h"

struct GameInitAck;

// Which issue of the newspaper is out. The server tells it with each town; from then on the issues follow
// each other by the clock. Also the layout that all pages are made of.
class RankJournalProxy : public SingletonProvider<RankJournalProxy> {
 public:
  static constexpr int EmptyJournalId = 0;  // before the first issue
  static constexpr int EmptyComposeId = 0;
  static constexpr bool SupportExRank = true;

  Event<const RankJournalInfoPtr&> OnRankJournalUpdate;
  int currentJournalId = -1;  // until a town was entered

  void Init(const GameInitAck& ack);
  void UpdateJournalInfo(int journalId, std::int64_t beginTime, std::int64_t endTime, int composeId,
                         int constructionDefId);
  void UpdateNextJournalInfo();
  RankJournalInfoPtr GetJournalInfo(int journalId) const;
  RankJournalInfoPtr GetCurrentJournalInfo() const { return GetJournalInfo(currentJournalId); }
  // Offers the paper after the login, once there is one for this player.
  void NewspaperFadeIn();

  // Calls back before it returns, unless it is loading just now.
  using TemplateLoaded = Delegate<void(bool isOk, const Ref<Object>& layout)>;
  void GetRankJournalTemplatePrefab(const TemplateLoaded& callback);

 private:
  void OpenNewspaper(const std::string& eventType, const Args& param);

  std::map<int, RankJournalInfoPtr> m_DicRankJournalCompose;
  std::vector<TemplateLoaded> m_LoadCompleteCallback;
  std::shared_ptr<KelEngine::KStaticAssetLoader> loader;  // held for the whole run
  Ref<Object> m_PrefabBankJournalTemplate;
  bool m_IsPrefabRankJournalTemplateLoading = false;
};
