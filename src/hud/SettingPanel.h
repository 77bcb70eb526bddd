#pragma once

#include <map>
#include <string>
#include <vector>

#include "config/data/texts.h"
#include "engine/windows/UIBasePanel.h"
#include "net/records/Vo.h"
#include "platform/widgets/InputField.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "platform/widgets/Toggle.h"
#include "social/LikeProxy.h"

// The settings: the player's card, music, sounds, language, gift codes, and information about the game.
// Changes work at once.
class SettingPanel : public UIBasePanel {
  REFLECTED
 public:
  std::vector<Ref<Toggle>> tabGos;  // one for each page
  Ref<Sprite> headIcon;
  Ref<Label> townNameTxt, friendCodeTxt, likeTxt, LanguageTxt;
  Ref<Object> giftBtn, hasGiftGo;  // the present for likes, and its mark
  Ref<Object> accounts;            // buttons for online accounts
  Ref<Object> leftBtn, rightBtn;
  Ref<Object> musicOnGO, musicOffGO, soundOnGO, soundOffGO;
  Ref<InputField> giftCodeTxt;

  void InitPanel() override;
  void OnOpen(const Args& param) override;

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
  void UpdateHeadIcon();
  void UpdateTownName();
  void ShowSwitches() const;
  void ShowLikes() const;
  void OnGetLikeInfoSuccess(const std::shared_ptr<LikeAck>& likes);
  void SetLanguageBtnState() const;
  void ChangeLanguage(int step);
  void OnActiveSuccess(const std::shared_ptr<Vo::IntMap>& answer);

  // What the server answers to the code of a gift, and the text for it.
  std::map<int, std::string> tipsDict{{1, "setting_txt13"}, {2, "setting_txt10"}, {3, "setting_txt11"},
                                      {4, "setting_txt11"}, {5, "setting_txt14"}, {6, "setting_txt12"},
                                      {7, "setting_txt15"}};
  std::vector<const Vd_game_languageConfig*> languageConfigs;
  int index = 0;           // place of the chosen language in the list
  bool isClicked = false;  // the player has looked at the present
};
