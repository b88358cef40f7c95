#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/objects/Params.h"

namespace engine {
class Dictionary;
}  // namespace engine

namespace Morvik {

struct ActionProgressEvent;
struct CageUpgradeEvent;
struct HitEvent;
struct ImprisonmentEvent;
struct TapEvent;
enum class CameraAnimation : int32_t;

// What the objects of a map tell the other clients and the services of this one. Without the service in
// question nothing happens.
class MapEvents {
 public:
  // This client decides for the room.
  static bool IsMaster();
  // The id of the map in play, such as "scenes.battle.mansion"; empty without one.
  static std::string MapId();

  // To the other clients.
  static void SendTap(const TapEvent& tap);
  static void SendActionProgress(const ActionProgressEvent& event);
  static void SendImprisonment(const ImprisonmentEvent& event);
  static void SendCageDamage(const std::string& cageId, int32_t damage);
  static void SendEscapeToolSuccess(const std::string& cageId);
  static void SendHit(const HitEvent& hit);
  static void SendCashier(bool open);

  // To all clients, this one included.
  static void SendCageUpgrade(const CageUpgradeEvent& event);
  static void SendSpawn(const std::string& spawnerId, int32_t pointIndex,
                        const std::vector<std::string>& ids);
  static void SendPower(bool on);

  // On this client.
  static void CountTask(const std::string& id);
  static void Report(const std::string& analyticsEvent, engine::Dictionary* data);
  static void StartCamera(CameraAnimation animation);
  static void StopCamera(CameraAnimation animation);
};

}  // namespace Morvik
