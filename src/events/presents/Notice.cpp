#include "events/presents/Notice.h"

#include <algorithm>

#include "config/TextOf.h"
#include "engine/loaders/KResourceModule.h"
#include "engine/loaders/KTextureLoader.h"
#include "platform/base/Reflection.h"

REFLECT(Notice, ActivityBase, ScrollView, UITable, Title, Content, BackGround)

// The server sends the name of a picture. It must not lead to a file in another folder.
static bool IsPlainName(const std::string& name)
{
  return std::ranges::all_of(
      name, [](unsigned char letter) { return std::isalnum(letter) || letter == '_' || letter == '-'; });
}

void Notice::UpdateData(const ActivityDataPtr& data)
{
  ActivityBase::UpdateData(data);
  if (!data) return;
  const auto& notice = data->notice;
  // The server can send a text, or the id of a text that exists in all languages.
  const std::string title = notice && !notice->title.empty() ? notice->title : "activity_notice";
  Title->SetText(notice ? TextOf(title) : "");
  Content->SetText(notice ? TextOf(notice->content) : "");
  UITable->Reposition();
  ScrollView->ResetPosition();
  if (notice) ShowPicture(notice->picture.empty() ? "background" : notice->picture);
}

// If the picture isn't there, the old one stays.
void Notice::ShowPicture(const std::string& name)
{
  const std::string path = "NoticeBackgrounds/" + name + ".png.unity3d";
  if (name == shownPicture_ || !IsPlainName(name)) return;
  if (!name.empty() && !KelEngine::KResourceModule::Exists(path)) return;
  const auto before = std::exchange(picture_, nullptr);
  shownPicture_ = name;
  if (!name.empty()) {
    picture_ = KelEngine::KTextureLoader::Load(path, {this, [this](bool isOk, const TexturePtr& texture) {
                                                        if (isOk) BackGround->texture = texture;
                                                      }});
  }
  if (before) before->Release();
}
