#pragma once

#include <string>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "projects/skelvane/data/profile/ProfileSkelvane.h"
#include "tests/projects/skelvane/HuntClient.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {

class DataLootBoxUniversal;

// A player of the hunt on the main page, past his tutorial.
class HubClient : public HuntClient {
 public:
  explicit HubClient(const HuntSetup& setup = {});

  // Each waits until the press has played and the windows have settled.
  void Tap(std::string_view path);
  void DoubleTap(std::string_view path);
  void Open(Page page, const Value& payload = {});
  Page CurrentPage();
  // In both languages: build/pictures/NAME.png and NAME-ru.png.
  void TakePictures(const std::string& name);

  // Gives him boxes, on the device and on the backend alike.
  DataLootBoxUniversal* GiveBoxes(const std::string& id, int32_t count);
  // Gives him boxes of all kinds, one of which unlocks, and shows the main page with them.
  void FillMainPage();
  // The currencies and items that he has on the device, and those of his account.
  std::map<std::string, int64_t> OwnedHere();
  std::map<std::string, int64_t> OwnedOnServer();
};

}  // namespace Morvik
