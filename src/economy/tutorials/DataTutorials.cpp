#include "economy/tutorials/DataTutorials.h"

#include "engine/device/Device.h"
#include "engine/scene/Client.h"

namespace Morvik {

namespace {

// Where a tutorial of another version is put: behind the end of the longest one that there has been.
constexpr int64_t stepAfterUpdate = 38;

const std::string& ApplicationVersion() { return engine::Client::Current().Of<engine::Device>().version; }

}  // namespace

void DataTutorials::Extract(engine::Dictionary* fullData) {
  DataCollection::Extract(fullData);
  if (!fullData) return;
  currentTutorialID_ = fullData->Get<std::string>("currentTutorialID");

  auto* main = As<DataTutorial>(Find(mainId));
  if (!main || main->Step() <= 0 || fullData->Get<std::string>("tutorialV") == ApplicationVersion()) return;
  DataTutorial* current = CurrentTutorial();
  main->step_ = stepAfterUpdate;
  if (current) current->SetCompleted();
  // From an old checkpoint it would go on at the next start.
  for (DataTutorial* completed : {main, current}) {
    if (completed) completed->stepToSave_ = completed->step_;
  }
  // Games have rules of their own for a lesson, which would otherwise never end.
  currentTutorialID_.clear();
}

engine::Dictionary* DataTutorials::Serialize() {
  engine::Dictionary* stored = DataCollection::Serialize();
  stored->Set("currentTutorialID", CurrentTutorialID());
  stored->Set("tutorialV", ApplicationVersion());
  return stored;
}

}  // namespace Morvik
