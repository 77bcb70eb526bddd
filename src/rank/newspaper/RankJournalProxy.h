#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/basics/Singleton.h"
#include "engine/loaders/KStaticAssetLoader.h"
#include "platform/base/Event.h"
#include "platform/scene/Object.h"
#include "rank/newspaper/RankJournalInfo.h"

struct GameInitAck;

// Knows which issue of the newspaper is out. The server tells it when the player enters a town; later issues
// are calculated from the time. Also loads the layout of a page.
class RankJournalProxy : public SingletonProvider<RankJournalProxy> {
 public:
  static constexpr int EmptyJournalId = 0;  // before the first issue
  static constexpr int EmptyComposeId = 0;
  static constexpr bool SupportExRank = true;

  Event<const RankJournalInfoPtr&> OnRankJournalUpdate;
  int currentJournalId = -1;  // -1 until a town was entered

  void Init(const GameInitAck& ack);
  void UpdateJournalInfo(int journalId, std::int64_t beginTime, std::int64_t endTime, int composeId,
                         int constructionDefId);
  void UpdateNextJournalInfo();
  RankJournalInfoPtr GetJournalInfo(int journalId) const;
  RankJournalInfoPtr GetCurrentJournalInfo() const { return GetJournalInfo(currentJournalId); }
  // Opens the newspaper as a pop-up after the login, if an issue is out and the player's level is high
  // enough.
  void NewspaperFadeIn();

  // Calls back before it returns, except when the layout is already being loaded.
  using TemplateLoaded = Delegate<void(bool isOk, const Ref<Object>& layout)>;
  void GetRankJournalTemplatePrefab(const TemplateLoaded& callback);

 private:
  void OpenNewspaper(const std::string& eventType, const Args& param);

  std::map<int, RankJournalInfoPtr> m_DicRankJournalCompose;
  std::vector<TemplateLoaded> m_LoadCompleteCallback;
  std::shared_ptr<KelEngine::KStaticAssetLoader> loader_;  // kept until the game ends
  Ref<Object> m_PrefabBankJournalTemplate;
  std::string m_PrefabRankJournalTemplateName = "RankJournalTemplateUI";
  bool m_IsPrefabRankJournalTemplateLoading = false;
};
