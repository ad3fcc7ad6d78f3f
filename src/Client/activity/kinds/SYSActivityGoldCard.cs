namespace Client;

/// <summary>Battles for one of four golden generals.</summary>
public class SYSActivityGoldCard : SYSAcivityBase;
