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
  float firstAttention = 0.25f;  // the same for the nearest one, until the hunter has struck somebody
  float shortestPause = 2;       // seconds, between two things that they do
  float longestPause = 6;
  float distraction = 0.08f;  // the chance in each second that they stop working
  float dawdling = 240;       // seconds, after which they neither pause nor stop any more
  float patience = 30;        // seconds, before a prisoner and his friends begin to do something
  float suffering = 1;        // how fast a cage takes his life; 1 is usual
  int32_t losses = 2;         // so many caged or dead survivors teach the others to play as usual

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
