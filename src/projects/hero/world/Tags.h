#pragma once

namespace Morvik {

// Tags of scene objects by which the hero, his weapons and the stage tell what they touch.
struct Tags {
  static constexpr const char* PLAYER_TAG = "Player";
  static constexpr const char* ENEMY_TAG = "Enemy";
  static constexpr const char* CHEST_TAG = "Chest";
  static constexpr const char* ISLAND_TAG = "Island";
  static constexpr const char* FALLING_BRICKS_TAG = "FallingBricks";
  static constexpr const char* LEVEL_GENERATOR_TAG = "LevelGenerator";
  static constexpr const char* DEATH_ZONE_TAG = "DeathZone";
  static constexpr const char* THROWING_WEAPON_TAG = "ThrowingWeapon";
  static constexpr const char* MILL_TAG = "Mill";
  static constexpr const char* TOWER_TAG = "Tower";
  static constexpr const char* FRIEND_RECORD = "FriendIndicator";
  static constexpr const char* PARALAX_OBJECTS = "Paralax";
  static constexpr const char* BOMB = "Bomb";
};

}  // namespace Morvik
