namespace Client;

/// <summary>Battles for war equipment.</summary>
public class SYSActivityEquipment : SYSAcivityBase;
