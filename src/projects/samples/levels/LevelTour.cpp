/*
 * Turns messages of the UI channel into requests for levels and pages on the same channel. With an
 * empty hangarScene both levels are asked for by map type. With a name, the hangar is loaded by
 * it, and for a battle this class asks only for the loading page. In either case LevelLoaded then
 * leads to the page that fits.
 */
#include "projects/samples/levels/LevelTour.h"

#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/levels/MapType.h"
#include "engine/objects/Type.h"
#include "ui/pages/Page.h"
#include "world/input/ICursorController.h"
#include "world/levels/IScenesManager.h"

namespace Morvik::Samples {

void LevelTour::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void LevelTour::Reaction(Message message, const Params& parameters) {
  const auto send = [](Message request, const Params& payload) {
    ExtensionsBase::Reaction(StaticType::UI, request, payload);
  };
  switch (message) {
    case Message::ProfileLoaded:
    case Message::ToHangar:
      if (hangarScene.empty()) return send(Message::LoadLevelRequest, {MapType::Hangar});
      // Asked for before the load, so that the page of the finished level comes after it and not
      // the other way round.
      send(Message::RequestPage, {Page::Loading});
      return send(Message::LoadLevelRequest, {hangarScene, true});
    case Message::ToBattle:
      if (hangarScene.empty()) return send(Message::LoadLevelRequest, {MapType::Battle});
      return send(Message::RequestPage, {Page::Loading});
    case Message::LevelLoaded:
      return send(Message::RequestPage, {ScenesManager()->InBattle() ? Page::Battle : Page::Base});
    case Message::LockCursor:
      if (auto* cursor = OptionalServices::CursorController()) {
        // The cursor is disabled only if a lock is asked for in battle; in the hangar it stays
        // enabled even then.
        cursor->EnableCursor(!parameters.Get<bool>() || !ScenesManager()->InBattle());
      }
      return;
    default:
      return;
  }
}

void LevelTour::Describe(engine::Type& type) { type.Field("hangarScene", &LevelTour::hangarScene); }
ENGINE_TYPE(LevelTour)

}  // namespace Morvik::Samples
