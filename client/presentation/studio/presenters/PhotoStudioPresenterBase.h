#pragma once
#include "client/presentation/studio/PhotoStudioView.h"

namespace Korvane::Client {

/// Loads models into a studio view. Only the last request counts: a model that arrives after a newer request, or after
/// `Terminate`, is destroyed.
class PhotoStudioPresenterBase : public Component {
public:
    PhotoStudioView& View() const { return *_photoStudioView; }
    void Show(bool value) const { _photoStudioView->Show(value); }
    /// Returns the studio, which destroys its models.
    virtual void Terminate();

    BOOST_DESCRIBE_CLASS(PhotoStudioPresenterBase, (Component), (), (), (_photoStudioView))

protected:
    /// Throws unless the presenter is between `Initialize` and `Terminate`.
    void VerifyInitialized() const;
    /// Takes a studio for the view, in place of any that it holds.
    void TakeStudio(PhotoStudioType studioType);
    /// Makes the loads in progress obsolete.
    void CancelLoads() { ++_request; }

    /// Calls `show` with the loaded model, if it is still wanted. A failed load fails the task.
    template <class T> Task<> ShowWhenLoaded(Task<Ref<T>> load, std::function<void(std::type_identity_t<T>&)> show) {
        return AwaitLoad<T>(*this, ++_request, std::move(load), std::move(show));
    }

private:
    // Static, so that it outlives the presenter and can destroy a late model.
    template <class T>
    static Task<> AwaitLoad(Ref<PhotoStudioPresenterBase> presenter, int request, Task<Ref<T>> load,
                            std::function<void(T&)> show) {
        const Ref<T> model = co_await load;
        if (presenter && presenter->_request == request && presenter->View().PhotoStudio())
            show(*model);
        else if (model)
            model->object().Destroy();
    }

    Ref<PhotoStudioView> _photoStudioView;
    bool _initialized = false;
    int _request = 0;
};

} // namespace Korvane::Client
