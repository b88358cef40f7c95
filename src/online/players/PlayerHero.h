/*
 * Holds one player's line of results as plain values. They are all given to the constructor and no
 * setter changes them, so a new score means a new row, passed on in a whole list through
 * Team::SetPlayers.
 */
#pragma once

#include <cstdint>
#include <string>
#include <utility>

namespace Morvik {

// A row of a scoreboard.
class PlayerHero {
 public:
  PlayerHero(std::string login, int32_t rank, int32_t frags, int32_t deaths, bool local, int32_t team,
             int32_t credits, float ping, int32_t respawns)
      : login_(std::move(login)),
        rank_(rank),
        frags_(frags),
        deaths_(deaths),
        local_(local),
        team_(team),
        credits_(credits),
        ping_(ping),
        respawns_(respawns) {}

  // Refers to the row's own string: copy it if it must outlive the row, for example when a team's
  // list is replaced.
  const std::string& Login() const { return login_; }
  int32_t Rank() const { return rank_; }
  int32_t Frags() const { return frags_; }
  int32_t Deaths() const { return deaths_; }
  // It is this client's player.
  bool Local() const { return local_; }
  int32_t Team() const { return team_; }
  int32_t Credits() const { return credits_; }
  float Ping() const { return ping_; }
  int32_t Respawns() const { return respawns_; }

 private:
  std::string login_;
  int32_t rank_, frags_, deaths_;
  bool local_;
  int32_t team_, credits_;
  float ping_;
  int32_t respawns_;
};

}  // namespace Morvik
