/*
 * Declares the service that owns the list of modes and remembers which parameters and which game
 * type are current. The list is filled by loading or by SetGameModes, and the current parameters
 * by a lookup or by their setter.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/services/PlainService.h"
#include "world/flow/GameType.h"
#include "world/flow/IGameModeContainer.h"
#include "world/flow/IGameModeParameters.h"

namespace Morvik {

// Holds the modes, and makes that of a ToBattle [mode, true] the current one.
class GameModeContainer : public PlainService, public virtual IGameModeContainer {
 public:
  std::string gameModesPath = "Entities/Modes";

  Morvik::StaticType StaticType() override { return StaticType::GameModeContainer; }
  std::string Description() override { return "[GameModeContainer]"; }
  // The description is fixed, so a new one is ignored.
  void SetDescription(const std::string&) override {}
  void Reaction(Message message, const Params& parameters) override;

  // Of two for the same mode the first counts.
  const std::vector<Ref<IGameModeParameters>>& GameModes();
  // Replaces the whole list, but the current parameters stay as they were until the next lookup.
  void SetGameModes(std::vector<Ref<IGameModeParameters>> modes) { gameModes_ = std::move(modes); }
  IGameModeParameters* GetGameModeParameters(GameMode mode) override;
  IGameModeParameters* CurrentGameParameters() override { return currentGameParameters_; }
  // Takes the parameters as they are, without looking for them in GameModes(); null clears them.
  void SetCurrentGameParameters(IGameModeParameters* parameters) override {
    currentGameParameters_ = parameters;
  }
  GameType CurrentGameType() override { return currentGameType_; }
  // Independent of the mode: changing one leaves the other as it is.
  void SetCurrentGameType(GameType type) override { currentGameType_ = type; }

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;

 private:
  // Without a value until first use, which differs from a list that was loaded and is empty.
  std::optional<std::vector<Ref<IGameModeParameters>>> gameModes_;
  Ref<IGameModeParameters> currentGameParameters_;
  GameType currentGameType_ = GameType::Cards;
};

}  // namespace Morvik
