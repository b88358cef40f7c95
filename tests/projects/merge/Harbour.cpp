/*
 * Runs the merge game for a test on a pretended device whose folder outlives the program. Launch
 * builds the client, gives it a returning player's files if there are none, and waits for the
 * board; Restart closes the client and launches it again on the same folder at a later time. The
 * other methods read the board and the gold from the game's data, or act on the game as it runs.
 * Each launch makes a new client, so pointers into the old one must not be used after a restart.
 */
#include "tests/projects/merge/Harbour.h"

#include <filesystem>
#include <fstream>

#include "core/services/ExtensionsBase.h"
#include "economy/bonuses/ReferenceRandomBonus.h"
#include "economy/resources/DataResource.h"
#include "engine/device/Device.h"
#include "engine/device/Screen.h"
#include "engine/objects/Text.h"
#include "projects/merge/board/PanelSlots.h"
#include "projects/merge/data/units/DataUnitMerge.h"
#include "tests/support/RunUntil.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/windows/Window.h"

namespace Morvik {

Harbour::Harbour(HarbourSetup setup) : setup_(std::move(setup)) { Launch(time_); }

void Harbour::WritePlayer(const std::string& version) const {
  const std::filesystem::path player = Path() + "/player";
  // Only the first launch writes these files. Later ones must find what the game itself has saved.
  if (std::filesystem::exists(player)) return;
  std::filesystem::create_directories(player);
  std::ofstream(player / "bools.json")
      << R"({"items": [{"id": "0", "refId": "strings.privatePolicy", "value": true}]})";
  // Without the tutorial's file the player starts it from the beginning.
  if (setup_.step == 0) return;
  std::ofstream(player / "tutorials.json") << R"({"items": [{"id": "0", "refId": "tutorials.main", "step": )"
                                           << setup_.step << R"(}], "tutorialV": ")" << version << "\"}";
}

void Harbour::Launch(double time) {
  time_ = time;
  client_.emplace(TestSetup{.project = "merge",
                            .files = setup_.files,
                            .dataFolder = Path(),
                            .phone = setup_.phone,
                            .seed = setup_.seed,
                            .prepare = [&](engine::Client& fresh) {
                              fresh.clock.SetTimeZone(0);
                              fresh.clock.SetUtc(time);
                              fresh.Of<engine::Screen>().width = setup_.lies ? 960 : 540;
                              fresh.Of<engine::Screen>().height = setup_.lies ? 540 : 960;
                              // Called from here because the version comes from the fresh client's
                              // device.
                              WritePlayer(fresh.Of<engine::Device>().version);
                            }});
  // Or a helicopter might take a berth in the first seconds.
  auto* offers = ExtensionsBase::GetRefs<ReferenceRandomBonuses>(ReferenceType::RandomBonuses);
  // Every wait then lasts the longest period.
  offers->period->min = offers->period->max;
  RunUntil(*client_, "the harbour is open", [&] { return client_->scenes.First<PanelSlots>() != nullptr; });
  Run(0.3);
}

void Harbour::Restart(double secondsLater, bool crash) {
  // Read first, since the clock goes with the client.
  const double now = client_->clock.Utc();
  if (crash) {
    // What the crash has left is all that there is.
    const engine::TemporaryFolder copy;
    // Copied while the client still lives, because closing it may save more. Afterwards the folder
    // is emptied and filled from the copy, so that files which only the closing wrote are gone
    // too.
    std::filesystem::copy(Path(), copy.Path(), std::filesystem::copy_options::recursive);
    client_.reset();
    std::filesystem::remove_all(Path());
    std::filesystem::copy(copy.Path(), Path(), std::filesystem::copy_options::recursive);
  } else {
    client_.reset();
  }
  Launch(now + secondsLater);
}

DataSlots* Harbour::Slots() { return ExtensionsBase::GetDatas<DataSlots>(ReferenceType::Slots); }

DataSlot* Harbour::Slot(int32_t n) { return As<DataSlot>(Slots()->Items().at(n).Get()); }

double Harbour::Gold() {
  return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gold")->Value();
}

std::vector<int64_t> Harbour::Levels() {
  std::vector<int64_t> levels;
  for (Data* slot : Slots()->Items()) {
    DataUnitMerge* unit = As<DataSlot>(slot)->DataUnit();
    levels.push_back(unit ? unit->UnitLevel() : 0);
  }
  return levels;
}

std::string Harbour::UnitOfLevel(int64_t level) {
  // Three digits after "ship": level 7 gives units.ship007, level 12 gives units.ship012.
  return std::string("units.ship0") + (level < 10 ? "0" : "") + engine::ToText(level);
}

void Harbour::Put(int32_t slot, int64_t level, UnitState state) {
  Slot(slot)->SetUnit(UnitOfLevel(level), UnitAction::BoughtFast);
  // The state belongs to the unit in the slot, so the unit has to be there first.
  if (state != UnitState::Normal) Slot(slot)->SetState(state);
  client_->Frame(0.02);
}

AdsRecorder* Harbour::TakeOverAdverts() {
  // Removed at once and not at the end of the frame, so that the recorder is the only one when it
  // is added.
  engine::Scenes::DestroyNow(As<engine::Component>(BehaviourBase::AdsManager())->object);
  return ServiceRecorder::Add<AdsRecorder>();
}

void Harbour::CloseWindows() {
  // Runs 0.7 s before each look at the page, so that a window that follows the closed one has time
  // to open.
  for (Run(0.7); BehaviourBase::UI()->CurrentPage() != Page::Main; Run(0.7)) CloseWindow();
}

void Harbour::CloseWindow() {
  for (Window* window : client_->scenes.All<Window>()) {
    // Windows without pages, and those that belong to the main page, stay open.
    if (window->OnScreen() && !window->pages.empty() && !window->CheckPage(Page::Main)) window->Close();
  }
}

void Harbour::Drag(int32_t from, int32_t to) { Hand().Drag(Berth(from), Berth(to)); }

}  // namespace Morvik
