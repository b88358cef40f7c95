/*
 * Groups the rows of one team with its name, icon and score. The score is stored as given and not
 * summed from the players, so whoever replaces the list must set the score too.
 */
#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "online/players/PlayerHero.h"

namespace Morvik {

// A team on a scoreboard.
class Team {
 public:
  std::string name;
  std::string icon;

  Team(int32_t id, std::string name, std::string icon, int32_t score, std::vector<PlayerHero> players)
      : name(std::move(name)), icon(std::move(icon)), id_(id), score_(score), players_(std::move(players)) {}

  int32_t ID() const { return id_; }
  int32_t Score() const { return score_; }
  void SetScore(int32_t score) { score_ = score; }
  const std::vector<PlayerHero>& Players() const { return players_; }
  // Replaces the whole list; references to single rows taken from Players() before must not be
  // used afterwards.
  void SetPlayers(std::vector<PlayerHero> players) { players_ = std::move(players); }

 private:
  int32_t id_;
  int32_t score_;
  std::vector<PlayerHero> players_;
};

}  // namespace Morvik
