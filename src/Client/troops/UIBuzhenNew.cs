namespace Client;

/// <summary>The formation screen.</summary>
public class UIBuzhenNew : UIScriptBase;
