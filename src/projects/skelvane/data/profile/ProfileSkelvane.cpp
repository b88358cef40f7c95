/*
 * Creates the player's collections and connects the loot boxes to saving. The constructor makes
 * each collection first, under a text key that matches its member's name, so they exist before
 * Deserealize hands the dictionary to the base. Loaded then runs as the last step and adds the
 * listener.
 */
#include "projects/skelvane/data/profile/ProfileSkelvane.h"

#include "data/features/DataFeatureLong.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "economy/offers/DataAction.h"
#include "economy/rewards/claims/DataRewardMessage.h"
#include "economy/tutorials/DataTutorials.h"
#include "engine/objects/Type.h"
#include "online/backend/items/DataSocialNetwork.h"
#include "online/leaderboards/DataMember.h"
#include "online/leaderboards/DataTop.h"
#include "projects/skelvane/data/abilities/DataAbilityBase.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/data/profile/DataSceneSkelvane.h"
#include "projects/skelvane/data/tasks/DataQuestsSkelvane.h"
#include "projects/skelvane/data/workshop/DataWorkshopSlot.h"
#include "projects/skelvane/hints/DataHint.h"

namespace Morvik {

ProfileSkelvane::ProfileSkelvane() {
  units = Own<DataUnitsSkelvane>("units");
  scenes = Own<DataScenesSkelvane>("scenes");
  actions = Own<DataActions>("actions");
  socialNetworks = Own<DataSocialNetworks>("socialNetworks");
  quests = Own<DataQuestsSkelvane>("quests");
  lootBoxes = Own<DataLootBoxesUniversal>("lootBoxes");
  tops = Own<DataTops>("tops");
  members = Own<DataMembers>("members");
  rewardMessages = Own<DataRewardMessages>("rewardMessages");
  abilities = Own<DataAbilitiesBase>("abilities");
  workshop = Own<DataWorkshopSlots>("workshop");
  features = Own<DataFeaturesLong>("features");
  tutorials = Own<DataTutorials>("tutorials");
  hints = Own<DataHints>("hints");
}

void ProfileSkelvane::Deserealize(Dictionary* dictionary) {
  ProfileBase::Deserealize(dictionary);
  // Comes after the base has read the dictionary, so the listener that this call adds can't fire
  // for changes which that read made to the loot boxes.
  Loaded();
}

void ProfileSkelvane::Loaded() {
  ProfileBase::Loaded();
  // Relies on the constructor having made lootBoxes; it isn't checked for null here.
  lootBoxes->OnChangedCollection.Add(this, &ProfileSkelvane::SaveImmediate);
}
ENGINE_TYPE(ProfileSkelvane)

}  // namespace Morvik
