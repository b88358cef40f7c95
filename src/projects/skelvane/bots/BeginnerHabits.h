#pragma once

#include <cstdint>

namespace engine {
class Type;
}  // namespace engine

namespace Morvik {

// How the survivors of a hunter's first matches play, so that he has the time and the chance to learn.
struct BeginnerHabits {
  float noise = 0.15f;           // how much more often each draw betrays them
  float attention = 0.5f;        // the share of the usual distance at which they notice the hunter
  float firstAttention = 0.25f;  // the same for the nearest one, as long as the hunter needs a victim
  float mercy = 25;              // seconds in which nobody was hurt, after which he needs one again
  float shortestPause = 2;       // seconds, between two things that they do
  float longestPause = 6;
  float distraction = 0.08f;  // the chance in each second that they stop working
  float dawdling = 240;       // seconds, after which they neither pause nor stop any more
  float patience = 30;        // seconds, before a prisoner and his friends begin to do something
  float endurance = 0;        // seconds after a blow, before a wounded one looks for first aid
  float suffering = 1;        // how fast a cage takes his life; 1 is usual
  float pace = 120;  // seconds for each whom he holds; as long as he is faster, the others play as usual

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
