#include "common/tasks/Coroutine.h"
#include "common/tasks/MainQueue.h"

namespace Common {

CoroutineFrame::CoroutineFrame(std::coroutine_handle<> handle, CoroutineOwner* owner)
    : _handle(handle), _owner(&MainQueue::Current().coroutines()), _token(std::make_shared<CoroutineFrame*>(this)) {
    if (owner) _owner = owner;
    _owner->_coroutines.push_back(this);
}

CoroutineFrame::~CoroutineFrame() {
    *_token = nullptr;
    for (auto* owner : {_owner, _host})
        if (owner) std::erase(owner->_coroutines, this);
}

void CoroutineFrame::AddHost(CoroutineOwner& host) {
    if (&host != _owner) (_host = &host)->_coroutines.push_back(this);
}

void CoroutineFrame::Resume(const Token& token) {
    auto* frame = *token;
    if (!frame) return;
    for (auto* owner : {frame->_owner, frame->_host})
        if (owner && !owner->_resumes) return;
    frame->Run();
}

void CoroutineFrame::Run() {
    const auto token = _token;
    _running = true;
    _handle.resume();
    if (!*token) return;
    _running = false;
    if (_endRequested) End();
}

void CoroutineFrame::End() {
    if (_running)
        _endRequested = true;
    else
        _handle.destroy();
}

void CoroutineOwner::EndCoroutines() {
    while (!_coroutines.empty()) {
        auto* frame = _coroutines.back();
        _coroutines.pop_back();
        (frame->_owner == this ? frame->_owner : frame->_host) = nullptr;
        frame->End();
    }
}

} // namespace Common
