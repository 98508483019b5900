#include "packages/persistence/Distributor.h"

#include "engine/runtime/Program.h"

namespace Korvane::Persistence {

namespace {

std::string ClassName(const Distributor& distributor) {
    return Engine::Class::ShortNameOf(typeid(distributor));
}

} // namespace

Distributor::Distributor(double savePeriod) : savePeriod(savePeriod) {
    if (!(savePeriod > 0))
        throw std::invalid_argument("The save period must be longer than nothing.");
    Engine::Program::Current().OnQuit.AddListener(this, [this] {
        if (isWritable)
            Save(true);
    });
}

void Distributor::SetState(std::unique_ptr<State> newState, int newDirtyBitIndex) {
    state = std::move(newState);
    dirtyBitIndex = newDirtyBitIndex;
    isWritable = false;
}

void Distributor::Start() {
    LoopAsync(loop.Restart()).Forget();
}

void Distributor::Save(bool synchronized) {
    if (isDeleted)
        return;
    OnWillSave.RaiseIsolated();
    SaveAsync(synchronized).Forget();
}

void Distributor::Delete() {
    loop.Cancel();
    Warn("loop is stopped: what is saved gets deleted");
    isDeleted = true;
    DeleteSaved();
}

Engine::Task<> Distributor::LoopAsync(Engine::CancellationToken) {
    const auto alive = std::make_shared<bool>(); // until the loop ends, whatever ends it
    running = alive;
    Log("loop is started");
    Load();
    Log("state is loaded");
    isWritable = false;
    OnStateLoaded.RaiseIsolated(*state);
    while (true) {
        try {
            if (isWritable) {
                OnWillSave.RaiseIsolated();
                co_await SaveAsync(false);
            }
        } catch (const std::exception& failure) {
            Warn("Exception " + Engine::Class::NameOf(typeid(failure)) + " occured");
            Engine::Log::Exception(failure, "Saving goes on");
        }
        co_await Engine::Delay(savePeriod, Engine::Clock::Unscaled);
    }
}

void Distributor::Log(const std::string& message) const {
    Engine::Log::Info(ClassName(*this) + ": " + message);
}

void Distributor::Warn(const std::string& message) const {
    Engine::Log::Warning(ClassName(*this) + ": " + message);
}

} // namespace Korvane::Persistence
