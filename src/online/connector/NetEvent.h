#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Events between the clients of a room. The number is the code on the wire.
ENGINE_ENUM(NetEvent, uint8_t, None = 0, DestroyObject = 1, Attack = 2, FracturedExplosion = 3, GamePhase = 4,
            PlayerLoaded = 5, PlayersLoaded = 6, PlayerDead = 7, EndBattle = 8, PlayerInstatiated = 9,
            StartBattle = 10, PrepareToStartBattle = 11, Effect = 12, Respawn = 13, PlayerExit = 14,
            Timer = 15, PlayerConnected = 16, LoadLevelRequest = 17, SpawnObject = 18, InteractiveAction = 19,
            Alert = 20, MoveToCage = 21, AbilityTriggered = 22, MiniGame = 23, Hit = 24, AnimationType = 25,
            SpawnEffect = 26, StopChanneling = 27, MapObjectsSync = 28, CageCounter = 29,
            RemoveAbilityEffect = 30, PlayerEscaped = 31, QuestObjectComplete = 32, AbilityVisualEffect = 33,
            QuickMessage = 34)

}  // namespace Morvik
