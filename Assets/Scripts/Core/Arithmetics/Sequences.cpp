#include "Core/Arithmetics/Sequences.h"

#include "engine/runtime/ValueTypes.h"

namespace Core {

// "Core.ArithmeticDoubles", "Core.ArithmeticFloats" ...
template <class T>
static std::string Named(const char* kind) {
    return std::string("Core.") + kind +
           (std::same_as<T, double>  ? "Doubles"
            : std::same_as<T, float> ? "Floats"
                                     : "Ints");
}

template <class T>
void ISequence<T>::Describe(Engine::Description<ISequence>& d) {
    d.Named(Named<T>("I"));
}
// Fields that hold any sequence ask for it from outside.
template class ISequence<double>;
template class ISequence<float>;
template class ISequence<int>;

template <class T>
void ArithmeticProgression<T>::Describe(Engine::Description<ArithmeticProgression>& d) {
    d.Named(Named<T>("Arithmetic"));
    d.template Bases<ISequence<T>>();
    d.Both("base", &ArithmeticProgression::base);
    d.Both("delta", &ArithmeticProgression::delta);
}

template <class T>
void SingleValueSequence<T>::Describe(Engine::Description<SingleValueSequence>& d) {
    d.Named(Named<T>("Single"));
    d.template Bases<ISequence<T>>();
    d.Both("value", &SingleValueSequence::value);
}

template <class T>
void ListedSequence<T>::Describe(Engine::Description<ListedSequence>& d) {
    d.Named(Named<T>("Listed"));
    d.template Bases<ISequence<T>>();
    d.Both("startIndex", &ListedSequence::startIndex);
    d.Both("list", &ListedSequence::list);
    d.Both("head", &ListedSequence::head);
    d.Both("tail", &ListedSequence::tail);
}

template <class T>
void MultipliedSequence<T>::Describe(Engine::Description<MultipliedSequence>& d) {
    d.Named(Named<T>("Multiplied"));
    d.template Bases<ISequence<T>>();
    d.Both("source", &MultipliedSequence::source);
}

template <class T>
static void RegisterSequencesOf() {
    Engine::Class::Register<ArithmeticProgression<T>, SingleValueSequence<T>, ListedSequence<T>,
                            MultipliedSequence<T>>();
}

void RegisterSequences() {
    RegisterSequencesOf<double>();
    RegisterSequencesOf<float>();
    RegisterSequencesOf<int>();
}

} // namespace Core
