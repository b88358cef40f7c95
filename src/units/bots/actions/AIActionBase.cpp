/*
 * Carries the life of an action: the first Process begins it and notes the time, and End reports
 * it to its brain.
 */
#include "units/bots/actions/AIActionBase.h"

#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/scene/Client.h"
#include "units/bots/IAI.h"

namespace Morvik {

namespace {

struct ActionNumber {
  int64_t next = 0;
};

}  // namespace

// Counting up after the read gives the first action of a client 0 and the next 1.
AIActionBase::AIActionBase(IAI* owner)
    : actionNumber(engine::Client::Current().Of<ActionNumber>().next++), owner(owner) {}

void AIActionBase::Begin() {
  begun = true;
  startTime = engine::Client::Current().clock.Now();
}

void AIActionBase::Process() {
  if (!begun) Begin();
}

void AIActionBase::End() {
  if (Ended) return;
  // During this call Ended is still false.
  owner->EndAction(this);
  Ended = true;
}

float AIActionBase::Elapsed() const { return engine::Client::Current().clock.Now() - startTime; }

// Time gone by, not time remaining: 1.234 seconds become 123.4, then 123, then 1.23.
float AIActionBase::Left() const { return engine::Maths::Round(Elapsed() * 100) / 100; }

std::string AIActionBase::ToString() {
  return engine::Text::Format("{0}=>{1}::{2}", actionNumber, owner ? owner->Description() : "NULL", Ended);
}

}  // namespace Morvik
