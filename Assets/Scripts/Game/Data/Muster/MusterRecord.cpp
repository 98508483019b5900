/*
 * Lists the keys under which the state of a muster is saved; their spelling must stay the same for
 * existing saves to match.
 */
#include "Game/Data/Muster/MusterRecord.h"

#include "engine/runtime/Class.h"

namespace Game::Data {

void MusterRecord::Describe(Engine::Description<MusterRecord>& d) {
    d.Saved("musterBonusName", &MusterRecord::musterBonusName).OmitDefault();
    d.Saved("isCoachingComplete", &MusterRecord::isCoachingComplete);
    d.Saved("RecruitsCount", &MusterRecord::recruitsCount);
}

} // namespace Game::Data
