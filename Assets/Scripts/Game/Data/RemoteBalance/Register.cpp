#include "Game/Data/RemoteBalance/RemoteBalanceInfo.h"

namespace Game::Data {

void RegisterRemoteBalance() {
    Engine::Class::Register<RemoteBalanceInfo, RemoveEventConfig>();
}

} // namespace Game::Data
