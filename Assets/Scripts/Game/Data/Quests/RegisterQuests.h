// Makes known what quests can count, ask for and give. Call it before the table of quests is read.
#pragma once

namespace Game::Data {

void RegisterQuests();

} // namespace Game::Data
