#pragma once

#include <vector>

#include "config/data/texts.h"
#include "engine/UIBasePanel.h"
#include "platform/widgets/InputField.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "platform/widgets/Toggle.h"

// The player's card, music, sounds and language, codes for gifts, and the way to those who made the game.
// What is set here works at once.
class SettingPanel : public UIBasePanel {
  REFLECTED
 public:
  std::vector<Ref<Toggle>> tabGos;  // each shows its page
  Ref<Sprite> headIcon;
  Ref<Label> townNameTxt, friendCodeTxt, likeTxt, LanguageTxt;
  Ref<Object> giftBtn, hasGiftGo;  // for those who like the town; the mark asks for one
  Ref<Object> accounts;            // buttons for accounts of the maker's service
  Ref<Object> leftBtn, rightBtn;
  Ref<Object> musicOnGO, musicOffGO, soundOnGO, soundOffGO;
  Ref<InputField> giftCodeTxt;

  void OnOpen(const Args& param) override;
  void onClose() override;

 private:
  void OnEditHeadIconBtnClick(Object* go);
  void OnEditTownNameBtnClick(Object* go);
  void OnCopyBtnClick(Object* go);
  void OnGiftBtnClick(Object* go);
  void OnAppleBtnClick(Object* go);
  void OnFacebookBtnClick(Object* go);
  void OnMusicBtnClick(Object* go);
  void OnSoundBtnClick(Object* go);
  void OnLeftBtnClick(Object* go) { ChangeLanguage(1); }
  void OnRightBtnClick(Object* go) { ChangeLanguage(-1); }
  void OnActiveGiftCodeBtnClick(Object* go);
  void OnVideoBtnClick(Object* go);
  void OnContactBtnClick(Object* go);
  void OnCreditsBtnClick(Object* go);

  void UpdateUI();
  void UpdateHeadIcon(const std::string& eventType, const Args& param);
  void UpdateTownName(const std::string& eventType, const Args& param);
  void ShowSwitches() const;
  void ShowLikes() const;
  void OnGetLikeInfoSuccess(const Value& reply);
  void SetLanguageBtnState() const;
  void ChangeLanguage(int step);
  void OnActiveSuccess(const Value& reply);

  std::vector<const Vd_game_languageConfig*> languageConfigs;
  int index = 0;           // of the chosen one
  bool isClicked = false;  // the player has looked after the gift
};
