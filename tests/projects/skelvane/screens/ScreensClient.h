#pragma once

#include <string>

#include "economy/resources/DataResource.h"
#include "tests/projects/skelvane/HuntClient.h"
#include "tests/projects/skelvane/screens/HubClient.h"
#include "tests/support/ServiceRecorders.h"

namespace Morvik {

class AdsRecorder;
class GameResult;

// A player in the hub who has what the screens around a match ask for, and whose adverts the test ends.
class ScreensClient : public HubClient {
 public:
  explicit ScreensClient(const HuntSetup& setup = {});

  // What the label at this path shows.
  std::string Text(std::string_view path) { return driver.Text(path); }
  // Names the n-th child of the object, and returns that name as a path.
  std::string Child(std::string_view parent, size_t index);
  void Drag(const std::string& from, const std::string& to);
  double Amount(const std::string& resource) { return Resource(resource)->Value(); }
  // Gives experience until the player has this rank.
  void ReachRank(int32_t level);
  // A victory with so many points, as the game controller would make it.
  GameResult* ResultOf(double points);

  Link<AdsRecorder> ads;

 private:
  int32_t named_ = 0;
};

}  // namespace Morvik
