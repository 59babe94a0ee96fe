namespace Ridar;

/// <summary>Waits while the store sells something.</summary>
public sealed class ModalIAPInProcess : MonoModal
{
    public static Task Make(Action<ModalIAPInProcess>? afterMake = null, string prefabKey = "modal_iap_in_process") => Make(null, prefabKey, afterMake);
}
