// A way to keep a save: loads its state once, then saves what has changed, again and again.
#pragma once

#include "engine/runtime/FrameLoop.h"
#include "packages/persistence/State.h"

namespace Korvane::Persistence {

class Distributor : public Engine::Trackable {
public:
    enum class Error {
        None,        // saving works again
        OutOfMemory, // the disk is full: saving goes on when there is space
        NotWritable, // the system doesn't let us write: saving goes on when it does
        NotReadable, // nor read: nothing is saved in this run, so that nothing is lost
        Damaged,     // something can't be read; it was kept aside, and an earlier version of it taken
        Lost         // the same, but there is no earlier version: it begins anew
    };

    // Raised when the state has been loaded. Who adopts it makes the distributor writable.
    Engine::Event<State&> OnStateLoaded;
    // Something that the player should know: raised when it begins, and with none when it is over.
    Engine::Event<Error> OnErrorOccurred;
    // Raised before each save, for those who still owe something that belongs in it.
    Engine::Event<> OnWillSave;

    // A state of a primary distributor can become the game's.
    virtual bool IsPrimary() const = 0;

    // Gives it an empty state to load, and its bit in the slots.
    void SetState(std::unique_ptr<State> newState, int newDirtyBitIndex);
    void SetWritable(bool writable) { isWritable = writable; }

    // Loads at once, then saves at once, after every save period, and when the player leaves.
    void Start();
    bool IsLooping() const { return !running.expired(); }
    // Saves now, writable or not. Synchronized: everything is saved when this returns.
    void Save(bool synchronized);
    // Deletes what is saved. From then on nothing is saved until the game starts again: what was deleted stays so.
    void Delete();

protected:
    explicit Distributor(double savePeriod);

    // Neither may fail: what can't be loaded or deleted is logged.
    virtual void Load() = 0;
    virtual void DeleteSaved() = 0;
    virtual Engine::Task<> SaveAsync(bool synchronized) = 0;

    void Log(const std::string& message) const;
    void Warn(const std::string& message) const;

    std::unique_ptr<State> state;
    int dirtyBitIndex = 0;

private:
    Engine::Task<> LoopAsync(Engine::CancellationToken);

    double savePeriod;
    bool isWritable = false;
    bool isDeleted = false;
    Engine::CancellationSource loop{Lifetime()};
    std::weak_ptr<bool> running; // held by the loop
};

} // namespace Korvane::Persistence
