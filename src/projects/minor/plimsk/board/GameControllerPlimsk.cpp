/*
 * Runs a round by the pages that open: the base page builds a board and gives out skins, and the
 * page of the game switches the piece's input on. The board calls EndGame when it is done, which
 * leads to the result a second later. currentData_ holds this together: it is set as building
 * begins and emptied when the board ends, and StartGame compares it with the current level. The
 * piece is made once and goes from board to board.
 */
#include "projects/minor/plimsk/board/GameControllerPlimsk.h"

#include "core/messages/IEventsQueue.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/levels/DataLevels.h"
#include "data/values/DataBool.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "projects/minor/plimsk/board/CameraSystemPlimsk.h"
#include "projects/minor/plimsk/board/FieldPlimsk.h"
#include "projects/minor/plimsk/board/UnitPlimsk.h"
#include "projects/minor/plimsk/data/DataUnitPlimsk.h"
#include "services/analytics/AnalyticsBase.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik {

void GameControllerPlimsk::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  if (!cameraSystem) cameraSystem = object->GetBelow<CameraSystemPlimsk>();
}

void GameControllerPlimsk::Reaction(Message message, const Params& parameters) {
  StaticBehaviour::Reaction(message, parameters);
  if (message == Message::ProfileLoaded) {
    // The setting of this object replaces the value that the record had.
    if (auto* mirror = dataCheat.GetData<DataBool>()) mirror->Set(cheat);
  }
  if (message != Message::SetPage) return;
  if (parameters.Get<Page>() == Page::Base) {
    StartGame();
    GiveSkins();
  }
  if (parameters.Get<Page>() == Page::GameMode && currentUnit_) {
    // EndGame switches the input off, and it stays off on the next board until this page opens
    // again.
    currentUnit_->EnableInput(true);
    if (currentLevel_) currentLevel_->Enter();
  }
}

DataLevels* GameControllerPlimsk::Levels() {
  if (!dataLevels_) dataLevels_ = ExtensionsBase::GetDatas<DataLevels>(ReferenceType::Scenes);
  return dataLevels_;
}

void GameControllerPlimsk::StartGame() {
  engine::Log::Error("StartGame");
  DataLevel* level = Levels()->CurrentLevel();
  if (!level) return engine::Log::Error("All levels complete!");
  // Whoever returns to the base page in the middle of a level keeps his board.
  if (level == currentData_) return;
  currentData_ = level;
  Start(BeginRoutine());
}

void GameControllerPlimsk::GiveSkins() {
  const int64_t painted = DataUnitsPlimsk::PaintedBoards();
  auto* skins = ExtensionsBase::GetDatas<DataUnitsPlimsk>(ReferenceType::Units);
  for (DataUnitPlimsk* skin : skins->ItemsOf<DataUnitPlimsk>()) {
    // A skin for 5 boards is given at 5 painted ones and skipped at 4. Owned skins are passed
    // over, so each is announced just once.
    if (skin->IsOwn() || skin->Reference()->Boards() > painted) continue;
    skin->SetOwn();
    EventsQueue()->AddToQueue(StaticType::UI, Message::RequestPage, true,
                              {Page::SkinUnlocked, Page::Base, skin});
  }
}

Routine GameControllerPlimsk::BeginRoutine() {
  co_await FrameEnd();
  if (currentLevel_) engine::Scenes::Destroy(currentLevel_->object);
  const std::string path = currentData_->Reference()->Prefab();
  auto* board = ResourcesLoader()->Load<FieldPlimsk>(path);
  if (!board) {
    engine::Log::Error(engine::Text::Format("Prefab of {0} is NULL: {1}", currentData_->ReferenceId(), path));
    co_return;
  }
  currentLevel_ = engine::Instantiate(board);
  // Has to be set before the piece arrives: painting its first cell may already end the board,
  // which then calls back through this link.
  currentLevel_->GameController = this;
  // The piece asks the board for its cells next, and the board must have gathered them in
  // WhenCreated by then.
  co_await FrameEnd();
  if (!currentUnit_)
    currentUnit_ = engine::Instantiate(ResourcesLoader()->Load<UnitPlimsk>("Prefabs/Units/unit.logic"));
  currentUnit_->StartGame(currentLevel_);
  if (engine::Transform* place = currentLevel_->CameraPosition())
    cameraSystem->SetPosition(place->Position());
}

void GameControllerPlimsk::EndGame() {
  // This comes while the piece is still in its roll. MovePath takes the closed input as the sign
  // that the last cell is painted.
  currentUnit_->EndGame();
  // The next level is built anew, even if it is the same one.
  Start(EndGameRoutine(std::exchange(currentData_, nullptr)));
}

// The level is handed over by value because currentData_ is already empty, and may hold the next
// level when the wait is over.
Routine GameControllerPlimsk::EndGameRoutine(Ref<DataLevel> level) {
  co_await Seconds(1);
  // Whoever has gone back to the menu by now has the next board before him.
  if (!currentData_) UI()->Reaction(Message::RequestPage, {Page::Result});
  // The report goes out whether or not the result page was asked for.
  auto* data = New<engine::Dictionary>();
  data->Set("level", level->ReferenceId());
  data->Set("skin", std::string("units.Bison"));
  data->Set("time", level->Duration());
  AnalyticsBase::Report("level_finish", data);
}

void GameControllerPlimsk::Describe(engine::Type& type) {
  type.Field("cameraSystem", &GameControllerPlimsk::cameraSystem);
  type.Field("cheat", &GameControllerPlimsk::cheat);
  type.Field("dataCheat", &GameControllerPlimsk::dataCheat);
}
ENGINE_TYPE(GameControllerPlimsk)

}  // namespace Morvik
