namespace Client;

/// <summary>What the country war keeps between its scenes.</summary>
public class CupCountryInstance : Singleton<CupCountryInstance>;
