/*
 * Fills a player's row, from either a full set of numbers or an INetPlayer. Initialize and the
 * short Init both end in the long Init, which writes the widgets and then puts the row in its
 * place.
 */
#include "screens/hud/ItemTeamPlayer.h"

#include "combat/health/IMaster.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "online/players/PlayerNames.h"
#include "online/sync/INetPlayer.h"

namespace Morvik {

void ItemTeamPlayer::Initialize(const Params& parameters) {
  Init(parameters.Get<int32_t>(), parameters.Get<INetPlayer>());
}

void ItemTeamPlayer::Init(int32_t place, INetPlayer* player) {
  // Without a player nothing is written, and the row is not moved either.
  if (player) Init(place, 0, player->NickName(), 0, 0, 0, player->IsMine(), 0);
}

void ItemTeamPlayer::Init(int32_t place, float ping, const std::string& login, int32_t rank, int32_t frags,
                          int32_t deaths, bool local, int32_t respawns) {
  // The parameters hide the fields of the same name, so `this->` is needed to reach the widgets.
  ExtensionMethods::SafeSetText(this->ping, engine::ToText(ping));
  PlayerNames::Show(this->login, login);
  // The icon keeps the picture it has if there is no rank system or it knows no such rank.
  if (IRankSystem* ranks = OptionalServices::RankSystem()) {
    if (IRank* reached = ranks->GetRank(rank))
      ExtensionMethods::SafeSetSprite(this->rank, reached->IconSprite());
  }
  ExtensionMethods::SafeSetText(this->frags, engine::ToText(frags));
  ExtensionMethods::SafeSetText(this->deaths, engine::ToText(deaths));
  ExtensionMethods::SafeSetText(this->respawns, engine::ToText(respawns));
  // The row is the local player's own, so his master's team is also the team of the row. Without a
  // master the row is not marked.
  if (auto* master = OptionalServices::Master(); master && local)
    ExtensionMethods::SafeSetGOstate(master->Team() != 0 ? higlighterRed : higlighterBlue, true);
  Move(place);
}

void ItemTeamPlayer::Describe(engine::Type& type) {
  type.Field("ping", &ItemTeamPlayer::ping);
  type.Field("login", &ItemTeamPlayer::login);
  type.Field("frags", &ItemTeamPlayer::frags);
  type.Field("deaths", &ItemTeamPlayer::deaths);
  type.Field("respawns", &ItemTeamPlayer::respawns);
  type.Field("rank", &ItemTeamPlayer::rank);
  type.Field("higlighterBlue", &ItemTeamPlayer::higlighterBlue);
  type.Field("higlighterRed", &ItemTeamPlayer::higlighterRed);
}
ENGINE_TYPE(ItemTeamPlayer)

}  // namespace Morvik
