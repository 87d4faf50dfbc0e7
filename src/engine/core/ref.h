#pragma once

#include <memory>
#include <stdexcept>

namespace engine
{
/// Base of everything that others may remember beyond its life. Copies have a life of their own.
class Tracked
{
public:
    Tracked() = default;
    Tracked(const Tracked&) {}
    Tracked& operator=(const Tracked&) { return *this; }

protected:
    ~Tracked() { Forget(); }

    /// From now on every Ref to this object reads as none.
    void Forget()
    {
        if (_alive)
            *_alive = false;
        _alive.reset();
    }

private:
    template <class T>
    friend class Ref;

    const std::shared_ptr<bool>& Life() const
    {
        if (!_alive)
            _alive = std::make_shared<bool>(true);
        return _alive;
    }

    mutable std::shared_ptr<bool> _alive;
};

/// A remembered reference to a Tracked object. It reads as none once the object is gone.
template <class T>
class Ref
{
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : _object(object), _alive(object ? static_cast<const Tracked*>(object)->Life() : nullptr) {}
    Ref(T& object) : Ref(&object) {}

    T* Get() const { return _alive && *_alive ? _object : nullptr; }
    operator T*() const { return Get(); }
    T& operator*() const { return *operator->(); }
    T* operator->() const
    {
        if (T* object = Get())
            return object;
        throw std::logic_error("A reference was used that holds no object, or whose object is gone");
    }

private:
    T* _object = nullptr;
    std::shared_ptr<const bool> _alive;
};
}
