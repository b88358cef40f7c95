/*
 * Gives out the teams and players of the match, and the line that ends it. It keeps nothing but
 * colours: scores are read and written in the rules' own teams through Teams(), and players are
 * built anew from the arena's fighters at each call. Lists, scores and announcements therefore
 * need a current MatchArena.
 */
#include "projects/samples/arena/match/TeamManagerArena.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "online/players/PlayerHero.h"
#include "online/players/Team.h"
#include "online/sync/TeamNet.h"
#include "projects/samples/arena/fighters/Fighter.h"
#include "projects/samples/arena/match/MatchArena.h"
#include "world/rules/GameRules.h"

namespace Morvik::Samples {

engine::Map<int32_t, Ref<TeamNet>>& TeamManagerArena::Teams() {
  return *MatchArena::Current()->rules->Teams();
}

std::vector<Team> TeamManagerArena::TeamsInBattle() {
  std::vector<Team> teams;
  for (auto [id, team] : Teams()) {
    std::vector<PlayerHero> members = Players();
    // Each team starts from the full list and drops those of other teams. A team without members
    // stays in the result.
    std::erase_if(members, [&](const PlayerHero& player) { return player.Team() != team->ID(); });
    teams.emplace_back(id, "", "", team->Score(), std::move(members));
  }
  return teams;
}

std::vector<PlayerHero> TeamManagerArena::Players() {
  std::vector<PlayerHero> players;
  for (Fighter* one : MatchArena::Current()->Fighters()) {
    if (!one) continue;
    // A fallen fighter hasn't come back from his last death yet: 3 deaths make 2 respawns while he
    // is down, and 3 once he lives again.
    const int32_t respawns = one->deaths - (one->IsAlive() ? 0 : 1);
    players.emplace_back(one->NickName(), 0, one->frags, one->deaths, one->IsMine(), one->Team(), 0, 0.0f,
                         respawns);
  }
  return players;
}

engine::Color TeamManagerArena::GetColor(int32_t team) {
  return team >= 0 && team < std::ssize(colors) ? colors[team] : engine::Color::White();
}

void TeamManagerArena::AddScore(int32_t team) {
  const Ref<TeamNet>* found = Teams().find(team);
  if (!found) return;
  (*found)->SetScore((*found)->Score() + 1);
  ExtensionsBase::Reaction(StaticType::UI, Message::SetTeamScore, {team, (*found)->Score()});
}

void TeamManagerArena::Announce(int32_t team, bool hasWon) {
  const bool isOwn = team == MatchArena::Current()->Team();
  // The defeat of another team is a victory here: both flags are false, hence equal.
  ExtensionsBase::Reaction(StaticType::UI, Message::BattleInformation,
                           {ExtensionMethods::Translate(isOwn == hasWon ? "arena_victory" : "arena_defeat")});
}

void TeamManagerArena::Describe(engine::Type& type) { type.Field("colors", &TeamManagerArena::colors); }
ENGINE_TYPE(TeamManagerArena)

}  // namespace Morvik::Samples
