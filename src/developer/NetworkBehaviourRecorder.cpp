/*
 * Uploads one of two text files whose names contain the login name. Awake works out the address
 * and both paths once, so it has to run before anything is posted. Both kinds of records go
 * through Post, which checks that the file and the address exist and then starts Upload.
 */
#include "developer/NetworkBehaviourRecorder.h"

#include <cctype>

#include "config/VadiriZuz.h"
#include "engine/messages/LoadingPanel.h"
#include "engine/messages/Tell.h"
#include "platform/device/Application.h"
#include "platform/device/Files.h"
#include "platform/device/Preferences.h"
#include "platform/device/WebRequest.h"

REFLECT(NetworkBehaviourRecorder, Component)

namespace {

// Makes a typed name safe for use in a file name.
std::string Plain(std::string name)
{
  for (char& c : name) {
    const auto letter = static_cast<unsigned char>(c);
    // Bytes from 0x80 up are kept, so UTF-8 letters stay whole: "a b.c" becomes "a_b_c", while "é"
    // doesn't change. The cast above matters, as `isalnum` must not get a negative char.
    if (letter < 0x80 && !std::isalnum(letter) && c != '-') c = '_';
  }
  return name;
}

}  // namespace

void NetworkBehaviourRecorder::Awake()
{
  const std::string name = Plain(Preferences::GetText("MyLoginName"));
  phpUrl = VadiriZuz::ParameterizeString("DeveloperUploadUrl");
  path = Application::userFolder + "/Behaviours_" + name + ".txt";
  fpsPath = Application::userFolder + "/Framerate_" + name + ".txt";
}

void NetworkBehaviourRecorder::PostNetworkBehaviours()
{
  Post(path, "Records Post Successfully!");
}

void NetworkBehaviourRecorder::PostFrameRate()
{
  std::string rates;
  for (const float rate : LoadingPanel::history) rates += Value(rate).ToText() + "\n";
  // The file is written anew from the history for each post, one rate per line.
  Files::Write(fpsPath, rates);
  Post(fpsPath, "FPS Records Post Successfully!");
}

void NetworkBehaviourRecorder::Post(const std::string& file, const std::string& done)
{
  if (!Files::Exists(file)) {
    return Tell::Message("Records dont exist, plz create a new account and try again!");
  }
  if (phpUrl.empty()) return Tell::Message("The settings name no address for records.");
  StartRoutine(Upload(file, done));
}

// Takes its strings by value, because the routine can outlive the caller's temporary texts while
// it waits for the upload.
Routine NetworkBehaviourRecorder::Upload(std::string file, std::string done)
{
  const auto upload = WebRequest::Upload(phpUrl, file);
  co_await *upload;
  Tell::Message(upload->error().empty() ? done : "Records can't be posted: " + upload->error());
}
