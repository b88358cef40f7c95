/*
 * Feeds the music with the distance from the player's unit to the nearest hunter. Messages change
 * the state: they start and end the error that abilities add, and forget the units between
 * matches. EachFrame reads that state, finds the units again and passes the sum to SetDistance,
 * which holds back changes too small to matter. After EndGame the error stays at calmDistance
 * until ToBattle or ToHangar clears it.
 */
#include "projects/skelvane/match/MusicControllerSkelvane.h"

#include <cmath>

#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "media/music/MusicSettingNode.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "ui/pages/Page.h"
#include "units/controllers/IUnitController.h"
#include "units/controllers/PlayerState.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

namespace {

// In metres.
constexpr float calmDistance = 100;
// The error also serves as a state: 0 is none, this is an ability, and calmDistance is the end of
// the match. They are compared exactly, so the values must stay different.
constexpr float abilityError = 20;

}  // namespace

void MusicControllerSkelvane::Reaction(Message message, const Params& parameters) {
  MusicControllerNodeSetPage::Reaction(message, parameters);
  switch (message) {
    case Message::ToBattle:
    case Message::ToHangar:
      distanceError_ = 0;
      ignoreReset_ = false;
      return ForgetUnits();
    case Message::SetPage:
      if (const Page page = parameters.Get<Page>(); page == Page::Loading || page == Page::Base)
        ForgetUnits();
      return;
    case Message::EndGame:
      distanceError_ = calmDistance;
      return;
    case Message::AbilityBegin:
      return AbilityBegin(parameters.Get<std::string>());
    case Message::AbilityEnd:
      return AbilityEnd(parameters.Get<std::string>());
    case Message::ResetDistanceError:
      // With no delay the error ends at once, unless concentration is holding it.
      Start(ResetDistanceError(0));
      return;
    default:
      return;
  }
}

void MusicControllerSkelvane::AbilityBegin(const std::string& type) {
  if (distanceError_ == calmDistance) return;  // the match has ended
  if (type == "settings.concentration") {
    distanceError_ = abilityError;
    // Keeps a reset that a teleport has already started from ending the error while concentration
    // lasts.
    ignoreReset_ = true;
  } else if (type == "settings.teleport") {
    distanceError_ = abilityError;
    // The error wears off after ten seconds, without waiting for AbilityEnd.
    Start(ResetDistanceError(10));
  }
}

void MusicControllerSkelvane::AbilityEnd(const std::string& type) {
  if (type != "settings.concentration") return;
  ignoreReset_ = false;
  EndAbilityError();
}

Routine MusicControllerSkelvane::ResetDistanceError(float delay) {
  co_await Seconds(delay);
  if (!ignoreReset_) EndAbilityError();
}

// The calm after the end of a match stays.
void MusicControllerSkelvane::EndAbilityError() {
  if (distanceError_ == abilityError) distanceError_ = 0;
}

void MusicControllerSkelvane::ForgetUnits() {
  current_ = nullptr;
  knowsHunters_ = false;
}

// Finding the player's unit takes a frame, and so does finding the hunters.
void MusicControllerSkelvane::EachFrame() {
  if (CurrentPage() != Page::GameMode) return;
  if (!current_) {
    current_ = GameManager()->Current();
    return;
  }
  // The hunter himself and a dead player have nobody to fear, so they get the calm value without
  // any error.
  if (current_->Team() == HuntTeams::hunter || current_->PlayerHasState(PlayerState::Dead))
    return SetDistance(calmDistance);

  const auto* maniacs = GameManager()->GetByTeam(HuntTeams::hunter);
  const bool hasHunters = maniacs && !maniacs->empty();
  // The distance is told only if there were hunters in the previous check too; the first check
  // that finds them just notes it. A hunter 30 metres away is told as 50 during an ability.
  if (std::exchange(knowsHunters_, hasHunters) && hasHunters)
    SetDistance(DistanceTo(*maniacs) + distanceError_);
}

float MusicControllerSkelvane::DistanceTo(const std::vector<Ref<IUnitController>>& maniacs) {
  // Stays the result when the list holds no valid unit.
  float nearest = 1000;
  for (IUnitController* maniac : maniacs) {
    if (maniac) {
      nearest =
          std::min(nearest, current_->Transform()->Position().DistanceTo(maniac->Transform()->Position()));
    } else {
      engine::Log::Error("Maniac is NULL! " + std::to_string(maniacs.size()), this);
    }
  }
  return nearest;
}

// Nobody hears a smaller change. What has begun to play in the meantime is told soon enough.
void MusicControllerSkelvane::SetDistance(float metres) {
  constexpr float audible = 0.25f;
  constexpr double longestSilence = 0.5;
  const double now = engine::Client::Current().clock.NowExact();
  // Both conditions are needed to stay silent. A step from 12 to 12.1 metres is held back after
  // 0.2 seconds but told after 0.6.
  if (std::abs(metres - toldDistance_) < audible && now - toldAt_ < longestSilence) return;
  toldDistance_ = metres;
  toldAt_ = now;
  if (MusicSettingNode* music = Current()) music->UpdateParameter({"distMusic", metres});
}

ENGINE_TYPE(MusicControllerSkelvane)

}  // namespace Morvik
