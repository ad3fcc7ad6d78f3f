namespace Client;

/// <summary>The platform's payment step. A computer's takes no money: it says so, and nothing is bought.</summary>
public static class Payments
{
    public static void Begin() => SYSInfoSystem.ToastKey("Payment_None");
}
